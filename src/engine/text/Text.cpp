/*
 * Shows a text together with the marks of an input field. Drawing and Layout() both go through
 * Arrange, which brings the layout up to date and sets the scale to 0 when the built quads no
 * longer match it. Draw then rebuilds them only for a new scale, edge or shade, while colours and
 * scroll are applied at each drawing. The selection lies under the glyphs, the composing line and
 * the caret above them.
 */
#include "engine/text/Text.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

CLASS(Text)

static constexpr Color selectionColor{0.43f, 0.34f, 0.79f, 0.7f};

TextFormat Text::Format() const {
    return {.size = size,
        .bold = bold,
        .italic = italic,
        .isRich = richText,
        .wraps = wrap,
        .lineSpacing = lineSpacing,
        .smallest = smallest,
        .align = align,
        .vertical = vertical};
}

void Text::Arrange(Vector2 size) {
    // Set goes first, as Fit places the text it was given. Its result is kept apart so that
    // neither call is skipped.
    const bool changed = _layout.Set(*text, Format());
    if (_layout.Fit(size) || changed) _scale = 0; // the quads are of no use any more
}

void Text::Draw(Painter& painter) {
    Arrange(painter.Size() * (1 / painter.Scale()));
    if (painter.Scale() != _scale || edge != _builtEdge || shade != _builtShade) {
        _scale = painter.Scale();
        _builtEdge = edge;
        _builtShade = shade;
        _quads.Build(_layout, _scale, _builtEdge, _builtShade);
    }
    auto placesOf = [&](size_t begin, size_t end) {
        // An empty range would give a rectangle without width, which Fill widens to a visible
        // pixel.
        return begin < end ? _layout.PlacesOf(begin, end) : std::vector<Rect>();
    };
    for (const Rect& place : placesOf(marks->selectionBegin, marks->selectionEnd)) Fill(painter, place, selectionColor);
    const Vector2 scroll{std::round(marks->scroll.x * _scale), std::round(marks->scroll.y * _scale)};
    _quads.Draw(painter, scroll, color, edgeColor);
    for (const Rect& place : placesOf(marks->composingBegin, marks->composingEnd))
        Fill(painter, {place.x, place.y + place.height - caretWidth, place.width, caretWidth}, color);
    if (marks->caret) {
        // An empty range has exactly one place, on the line that holds its glyph, so front() is
        // valid.
        const Rect place = _layout.PlacesOf(*marks->caret, *marks->caret).front();
        Fill(painter, {place.x, place.y, caretWidth, place.height}, color);
    }
}

// A place of the layout.
void Text::Fill(Painter& painter, const Rect& place, Color with) const {
    auto pixels = [&](float units) { return std::round(units * _scale); };
    painter.Fill(Rect{pixels(place.x + marks->scroll.x), pixels(place.y + marks->scroll.y),
                     std::max(pixels(place.width), 1.f), std::max(pixels(place.height), 1.f)},
        painter.Tint(with));
}

Vector2 Text::PreferredSize(float width) {
    // A change taken up here is not lost to Arrange: it voids the layout's box, so the next Fit
    // returns true and the quads are rebuilt.
    _layout.Set(*text, Format());
    return _layout.PreferredSize(width);
}

const TextLayout& Text::Layout() {
    Arrange(Object()->Size());
    return _layout;
}
