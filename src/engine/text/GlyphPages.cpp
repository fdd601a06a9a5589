#include "engine/text/GlyphPages.h"
#include "engine/core/Background.h"
#include "engine/text/Font.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

// A battle's largest digits are up to 295 pixels high with their rims. Two rows of them fit on a page of this size; on
// one that is a little smaller, a single row would leave nearly half of it empty.
static constexpr int side = 600;
static constexpr size_t pagesToKeep = 6; // of 1.4 megabytes each

GlyphPages& GlyphPages::Get() {
    static GlyphPages pages;
    return pages;
}

size_t GlyphPages::Hash::operator()(const Look& look) const {
    const uint64_t key = uint64_t(look.id) | uint64_t(look.size) << 16 | uint64_t(look.edge) << 32 |
                         uint64_t(look.shift) << 48 | uint64_t(look.bold) << 50 | uint64_t(look.italic) << 51;
    return std::hash<uint64_t>()(key);
}

const GlyphPages::Glyph& GlyphPages::Find(const Look& look) {
    auto found = _glyphs.find(look);
    if (found == _glyphs.end()) {
        const Glyph glyph = Draw(look); // may drop others
        found = _glyphs.emplace(look, glyph).first;
    }
    if (found->second.page) found->second.page->frame = Clock::FrameNumber();
    return found->second;
}

// White at the head of a letter, and more and more of the shade towards its feet; `height` counts from the base line.
static Color ShadeAt(const Color& shade, float height) {
    const float part = std::clamp(0.88f - height, 0.0f, 1.0f);
    auto mixed = [&](float channel) { return 1 + (channel - 1) * part; };
    return {mixed(shade.r), mixed(shade.g), mixed(shade.b)};
}

GlyphPages::Glyph GlyphPages::Draw(const Look& look) {
    Font& font = look.bold ? Font::Bold() : Font::Regular();
    const auto bitmap = font.Draw(look.id, {look.size / 4.f, look.edge / 4.f, look.shift / 4.f, look.italic});
    if (bitmap.coverage.empty()) return {};

    Page& page = PageFor(bitmap.width + 1, bitmap.height + 1);
    for (int y = 0; y < bitmap.height; ++y) {
        const uint8_t* from = &bitmap.coverage[size_t(y) * bitmap.width];
        uint32_t* to = page.picture.Row(page.y + y) + page.x;
        if (look.shade == Color()) {
            std::transform(from, from + bitmap.width, to, [](uint8_t coverage) { return coverage * 0x01010101u; });
            continue;
        }
        const Color color = ShadeAt(look.shade, (-bitmap.top - y - 0.5f) * 4 / look.size);
        std::transform(from, from + bitmap.width, to, [&](uint8_t coverage) {
            auto part = [&](float channel) { return uint32_t(channel * coverage + 0.5f); };
            return part(1) << 24 | part(color.r) << 16 | part(color.g) << 8 | part(color.b);
        });
    }
    page.picture.Changed();
    const Box part{page.x, page.y, page.x + bitmap.width, page.y + bitmap.height};
    page.x += bitmap.width + 1;
    return {&page, part, bitmap.left, bitmap.top};
}

// A page with room at its next place.
GlyphPages::Page& GlyphPages::PageFor(int width, int height) {
    if (!_pages.empty()) {
        Page& page = *_pages.back();
        if (page.x + width > page.picture.Width()) {
            page.x = 1;
            page.y += page.rowHeight;
            page.rowHeight = 0;
        }
        if (page.x + width <= page.picture.Width() && page.y + height <= page.picture.Height()) {
            page.rowHeight = std::max(page.rowHeight, height);
            return page;
        }
    }
    if (_pages.size() >= pagesToKeep) EmptyUnused();
    if (_spare.empty() || width >= side || height >= side)
        _spare.push_back(std::make_shared<Page>(std::max(width + 1, side), std::max(height + 1, side)));
    Page& page = *_pages.emplace_back(std::move(_spare.back()));
    _spare.pop_back();
    page.rowHeight = height;
    MakeSpare();
    return page;
}

// The system takes some milliseconds for the memory of a page, which no frame has to wait for.
void GlyphPages::MakeSpare() {
    if (!_spare.empty() || !_coming.expired()) return;
    const auto made = std::make_shared<Shared<Page>>();
    _coming = made;
    Background::Share(
        [made] { *made = std::make_shared<Page>(side, side); }, [this, made] { _spare.push_back(*made); });
}

// Makes room on the page that was not asked for the longest, unless a text holds it. What this frame drew stays in any
// case.
void GlyphPages::EmptyUnused() {
    auto oldest = _pages.end();
    for (auto page = _pages.begin(); page != _pages.end(); ++page) {
        const bool isFree = page->use_count() == 1 && (*page)->frame != Clock::FrameNumber();
        if (isFree && (oldest == _pages.end() || (*page)->frame < (*oldest)->frame)) oldest = page;
    }
    if (oldest == _pages.end()) return;
    Page& page = **oldest;
    std::erase_if(_glyphs, [&](const auto& entry) { return entry.second.page == &page; });
    for (int y = 0; y < page.picture.Height(); ++y) std::fill_n(page.picture.Row(y), page.picture.Width(), 0);
    page.x = page.y = 1;
    _spare.push_back(std::move(*oldest));
    _pages.erase(oldest);
}
