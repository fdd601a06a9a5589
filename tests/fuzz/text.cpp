/*
 * Lays out the bytes as centred text and checks the result before and after fitting it into a box.
 * The first byte sets the width of the box, the second whether a smallest size is given, and the
 * rest is the text.
 */
#include "engine/text/TextLayout.h"

static void Expect(bool holds) {
    if (!holds) __builtin_trap();
}

// Any bytes are a text: its parts and lines follow one another without a gap, in boxes of any width.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size < 2) return 0;
    const std::string_view source(reinterpret_cast<const char*>(data) + 2, size - 2);
    // From 0 to 255 * 4 = 1020 wide, so a box without any width is tried too.
    const Vector2 box{float(data[0]) * 4, 100};

    TextLayout layout;
    layout.Set(source, {.size = 20, .smallest = data[1] & 1 ? 8.f : 0.f, .align = TextAlign::center});
    size_t end = 0;
    for (const auto& part : layout.Parts()) {
        Expect(part.end >= end);
        end = part.end;
    }
    Expect(end == layout.Text().size() && end <= source.size());

    for (float width : {box.x, TextLayout::unlimited}) Expect(layout.PreferredSize(width).y >= 0);
    layout.Fit(box);
    size_t glyph = 0;
    for (const auto& line : layout.Lines()) {
        // No line may be empty.
        Expect(line.begin == glyph && line.end > glyph);
        glyph = line.end;
    }
    Expect(glyph == layout.Glyphs().size());
    for (float y : {0.f, 50.f, 1000.f}) Expect(layout.OffsetAt({box.x / 2, y}) <= end);
    Expect(!layout.PlacesOf(end / 2, end / 2).empty());
    return 0;
}
