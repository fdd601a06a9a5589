/*
 * Turns a placed layout into glyph pictures at pixel positions once, so that drawing only has to
 * copy them. Build needs a layout whose places are current; it looks up each visible glyph, and a
 * second time for its edge. Draw puts all edges down before the first glyph, so no edge covers a
 * neighbouring letter. The quads hold the pages they point into, and take colours only when drawn.
 */
#include "engine/text/TextQuads.h"

#include <algorithm>
#include <cmath>

static constexpr float largestSize = 256; // in pixels; larger glyphs are enlarged ones
static constexpr float largestOnQuarters = 96;

void TextQuads::Build(const TextLayout& layout, float scale, float edge, Color shade) {
    _edges.clear();
    _glyphs.clear();
    _colors.clear();
    _pages.clear();
    for (const auto& part : layout.Parts()) _colors.push_back(part.look.color);
    float largest = 0;
    for (const auto& line : layout.Lines()) largest = std::max(largest, line.size);
    // At 400 pixels the largest glyph gives 1.5625: the whole text is built at 256 and stretched
    // by that factor in Draw.
    _enlarged = std::max(1.f, scale * largest / largestSize);
    scale /= _enlarged;

    for (const auto& line : layout.Lines()) {
        // The line's start is rounded once and the distances are added to it, so centring on a
        // fraction of a pixel doesn't change the gaps between letters.
        const float left = std::round(line.left * scale);
        for (size_t i = line.begin; i < line.end; ++i) {
            const auto& glyph = layout.Glyphs()[i];
            const float size = layout.SizeOf(glyph) * scale;
            if (glyph.isMark || size < 1) continue;
            // Kana, kanji and whatever is large stand on whole pixels, letters and digits on quarters, so that small
            // ones keep their rhythm.
            float x = left + (glyph.place.x - line.left) * scale;
            x = glyph.advance >= 1 || size > largestOnQuarters ? std::round(x) : std::round(x * 4) / 4;
            // An `x` of 10.3 became 10.25: pixel 10 and a shift of 1 quarter. Rounding down keeps
            // the shift between 0 and 3 left of the box too: -0.25 gives -1 and 3.
            const float whole = std::floor(x);
            GlyphPages::Look look{.id = uint16_t(glyph.id),
                .size = uint16_t(std::lround(size * 4)),
                .shift = uint8_t((x - whole) * 4),
                .bold = layout.IsBold(glyph),
                .italic = layout.Format().italic,
                .shade = shade};
            const int y = int(std::lround(glyph.place.y * scale));
            Add(_glyphs, look, int(whole), y, glyph.part);
            if (edge > 0) {
                // The same look is used again with an edge but no shade, as the shade belongs to
                // the letters alone.
                look.shade = {};
                // In quarters of a pixel like the size: 0.1 of 20 pixels gives 8. At least one
                // quarter, at most half the glyph's size.
                look.edge = uint16_t(std::clamp(std::lround(edge * size * 4), 1l, std::lround(size * 2)));
                Add(_edges, look, int(whole), y, glyph.part);
            }
        }
    }
}

void TextQuads::Add(std::vector<Glyph>& glyphs, const GlyphPages::Look& look, int x, int y, uint32_t textPart) {
    const auto& glyph = GlyphPages::Get().Find(look);
    if (!glyph.page) return;
    glyphs.push_back({&glyph.page->picture, glyph.part, x + glyph.x, y + glyph.y, textPart});
    // The quad has only a plain pointer to the picture, so its page is held here, once, for as
    // long as the quads are.
    if (std::ranges::find(_pages, glyph.page, &Shared<GlyphPages::Page>::get) == _pages.end())
        _pages.push_back(glyph.page->shared_from_this());
}

void TextQuads::Draw(Painter& painter, Vector2 at, Color color, Color edgeColor) const {
    // Turned glyphs take the empty pixel around them along: it gives them smooth edges.
    const bool isPlain = painter.IsOnPixels() && _enlarged == 1;
    const int margin = isPlain ? 0 : 1;
    auto draw = [&](const std::vector<Glyph>& glyphs, auto&& colorOf) {
        // No part has this number, so the first glyph fetches a tint; later ones do so only where
        // the part changes.
        uint32_t textPart = uint32_t(-1), tint = 0;
        for (const Glyph& glyph : glyphs) {
            if (glyph.textPart != textPart) {
                textPart = glyph.textPart;
                tint = painter.Tint(colorOf(_colors[textPart]));
            }
            if (tint == 0) continue;
            const Box& on = glyph.part;
            const Box part{on.left - margin, on.top - margin, on.right + margin, on.bottom + margin};
            const int x = glyph.x - margin, y = glyph.y - margin;
            if (_enlarged == 1) {
                painter.Draw(*glyph.picture, part, at + Vector2(x, y), tint);
            } else {
                // Corners are rounded rather than lengths, so equal coordinates land on the same
                // pixel for every glyph.
                auto enlarged = [&](int length, float from) {
                    return int(std::lround(float(length) * _enlarged + from));
                };
                const int right = x + part.right - part.left, bottom = y + part.bottom - part.top;
                const Box place{enlarged(x, at.x), enlarged(y, at.y), enlarged(right, at.x), enlarged(bottom, at.y)};
                painter.Stretch(*glyph.picture, part, place, tint);
            }
        }
    };
    // An edge keeps its own colour but fades with its letters: 0.85 under a text alpha of 0.5
    // gives 0.425, times the part's alpha if it has one.
    draw(_edges, [&](const std::optional<Color>& own) {
        return Color{edgeColor.r, edgeColor.g, edgeColor.b, edgeColor.a * color.a * (own ? own->a : 1)};
    });
    draw(_glyphs,
        [&](const std::optional<Color>& own) { return own ? Color{own->r, own->g, own->b, own->a * color.a} : color; });
}
