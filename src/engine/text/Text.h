#pragma once
#include "engine/draw/Graphic.h"
#include "engine/text/TextQuads.h"

// What an input field marks in the text that it shows. Places are bytes of the text.
struct EditMarks {
    size_t selectionBegin = 0, selectionEnd = 0;
    size_t composingBegin = 0, composingEnd = 0; // what the input method still works on
    std::optional<size_t> caret;
    Vector2 scroll; // moves the text, in units, y downwards
    bool operator==(const EditMarks&) const = default;
};

// A text in its object's rectangle, in the game's font.
class Text : public Graphic {
public:
    FIELDS(Graphic, text, size, bold, italic, align, vertical, lineSpacing, wrap, smallest, richText, shade, edge,
        edgeColor)

    Measured<std::string> text;
    Measured<float> size = 24;
    Measured<bool> bold, italic;
    Shown<TextAlign> align = TextAlign::center;
    Shown<VerticalAlign> vertical = VerticalAlign::middle;
    Measured<float> lineSpacing = 1;
    Measured<bool> wrap = true;     // off: only "\n" ends a line
    Measured<float> smallest;       // above 0: a text too large for its rectangle shrinks, down to this size
    Measured<bool> richText = true; // off for what players typed: tags are shown as they are
    Shown<Color> shade;             // multiplies the colour, more and more towards the feet of the letters
    Shown<float> edge;              // how far it stands out around the glyphs, as a part of their size; 0 for none
    Shown<Color> edgeColor = Color{0.04f, 0.02f, 0.1f, 0.85f};

    Shown<EditMarks> marks;
    static constexpr float caretWidth = 2;

    void Draw(Painter& painter) override;
    Vector2 PreferredSize(float width) override;

    // Where its glyphs stand now, without a scroll.
    const TextLayout& Layout();

private:
    TextFormat Format() const;
    void Arrange(Vector2 size);
    void Fill(Painter& painter, const Rect& place, Color with) const;

    TextLayout _layout;
    TextQuads _quads;
    float _scale = 0, _builtEdge = 0; // that the quads were built for
    Color _builtShade;
};
