#pragma once
#include "engine/text/Font.h"
#include "engine/text/RichText.h"

#include <limits>

enum class TextAlign : uint8_t { left, center, right };
enum class VerticalAlign : uint8_t { top, middle, bottom };

struct TextFormat {
    float size = 24;
    bool bold = false, italic = false;
    bool isRich = true; // off for what players typed: their tags are shown as they are
    bool wraps = true;  // off: lines end at "\n" only
    float lineSpacing = 1;
    float smallest = 0; // above 0: a text too large for its box shrinks, down to this size
    TextAlign align = TextAlign::left;
    VerticalAlign vertical = VerticalAlign::top;
    bool operator==(const TextFormat&) const = default;
};

// Where the glyphs of a text stand in a box, in canvas units from its upper left corner, y downwards. Only what a
// change touches is worked out again.
class TextLayout {
public:
    static constexpr float unlimited = std::numeric_limits<float>::infinity();

    struct Glyph {
        uint32_t id = 0;
        uint32_t offset = 0; // of its first byte in the text
        uint32_t part = 0;   // of the rich text
        bool isMark = false; // the end of the text or a line break: a place without a picture
        float advance = 0;   // this and the shift for a size of 1
        Vector2 shift;
        Vector2 place; // on the base line
    };
    struct Line {
        size_t begin = 0, end = 0; // glyphs
        float width = 0;           // without the blanks at its end
        float size = 0;            // of its largest glyph
        float left = 0, top = 0;
        float Height() const { return size * Font::lineHeight; }
        float BaseLine() const { return top + size * Font::ascent; }
    };

    bool Set(std::string_view source, const TextFormat& format); // true when anything changed
    bool Fit(Vector2 box);                                       // the same

    Vector2 PreferredSize(float width = unlimited); // what the text takes when lines may be so long

    const std::string& Text() const { return _rich.text; }
    const std::vector<RichText::Part>& Parts() const { return _rich.parts; }
    const RichText::Look& LookOf(const Glyph& glyph) const { return _rich.parts[glyph.part].look; }
    float SizeOf(const Glyph& glyph) const { return LookOf(glyph).size.value_or(_format.size) * _shrink; }
    bool IsBold(const Glyph& glyph) const { return _format.bold || LookOf(glyph).bold; }
    const TextFormat& Format() const { return _format; }
    const std::vector<Glyph>& Glyphs() const { return _glyphs; }
    const std::vector<Line>& Lines() const { return _lines; }

    Rect Bounds() const; // of all lines, from their upper left corner

    // For who edits the text: where the bytes of a part stand, line by line, and the byte nearest to a point. The
    // rectangles begin at their upper left corner; that of an empty part has no width.
    std::vector<Rect> PlacesOf(size_t begin, size_t end) const;
    size_t OffsetAt(Vector2 point) const;

private:
    size_t GlyphAt(size_t offset) const;
    void Shape();
    void BreakLines(float width, float shrink);
    void ShrinkToFit(Vector2 box);
    Vector2 Size() const;

    std::string _source;
    TextFormat _format;
    RichText _rich = RichText::Plain({});
    std::vector<Glyph> _glyphs{{.isMark = true}};
    std::vector<size_t> _breaks; // found when a line is too long for the first time

    std::vector<Line> _lines;
    Vector2 _natural; // size with lines as long as they like
    float _shrink = 1;
    float _brokenWidth = 0;
    Vector2 _box; // that the glyphs were placed in last; negative after a change
};
