#include "engine/text/Text.h"

#include "engine/scene/SceneObject.h"

CLASS(Text)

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

void Text::Draw(Painter& painter) {
    const bool changed = _layout.Set(*text, Format());
    const bool moved = _layout.Fit(painter.Size() * (1 / painter.Scale()));
    if (changed || moved || painter.Scale() != _scale || edge != _builtEdge) {
        _scale = painter.Scale();
        _builtEdge = edge;
        _quads.Build(_layout, _scale, _builtEdge);
    }
    _quads.Draw(painter, color, edgeColor);
}

Vector2 Text::PreferredSize(float width) {
    _layout.Set(*text, Format());
    return _layout.PreferredSize(width);
}

const TextLayout& Text::Layout() {
    _layout.Set(*text, Format());
    _layout.Fit(Object()->Size());
    return _layout;
}
