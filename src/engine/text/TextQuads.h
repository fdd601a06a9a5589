#pragma once
#include "engine/draw/Painter.h"
#include "engine/text/GlyphPages.h"
#include "engine/text/TextLayout.h"

// The glyph pictures of a laid-out text at the window's scale, ready to be drawn.
class TextQuads {
public:
    // `scale`: pixels for one unit of the layout. `edge` and `shade` are those of the text.
    void Build(const TextLayout& layout, float scale, float edge, Color shade);

    // `at`: where the upper left corner of the layout's box goes, in pixels. The colours of the text's parts stand in
    // for `color`, whose alpha they share.
    void Draw(Painter& painter, Vector2 at, Color color, Color edgeColor) const;

private:
    struct Glyph {
        const Picture* picture;
        Box part; // of its page
        int x, y; // pixels from the box's upper left corner
        uint32_t textPart;
    };
    void Add(std::vector<Glyph>& glyphs, const GlyphPages::Look& look, int x, int y, uint32_t textPart);

    float _enlarged = 1; // above 1 for glyphs too large to be drawn in their size
    std::vector<Glyph> _edges, _glyphs;
    std::vector<std::optional<Color>> _colors; // of the text's parts
    std::vector<Shared<GlyphPages::Page>> _pages;
};
