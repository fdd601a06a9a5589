#pragma once
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

// The game's Japanese font, in its two weights. Whatever font a text asks for, this one answers.
class Font {
public:
    static Font& Regular();
    static Font& Bold();

    // A body of 1 reaches from 0.12 below the base line to 0.88 above it; a line has the same space on both sides, so
    // that centred texts look centred.
    static constexpr float lineHeight = 1.3f, ascent = 1.03f;

    struct Glyph {
        uint32_t id = 0;
        uint32_t offset = 0; // of its first byte in the text
        float advance = 0;   // this and the place for a size of 1, y upwards
        float x = 0, y = 0;
    };
    // Adds the glyphs of a part of the text, which holds no line break. Any thread may ask for them.
    void Shape(std::string_view text, size_t begin, size_t end, std::vector<Glyph>& glyphs);

    struct Look {
        float pixels = 0; // size
        float edge = 0;   // above 0: the edge alone, so many pixels to both sides of the outline
        float shift = 0;  // part of a pixel to the right
        bool italic = false;
    };
    struct Bitmap {
        int width = 0, height = 0;
        int left = 0, top = 0; // its upper left corner, from the glyph's place on the base line; y downwards
        std::vector<uint8_t> coverage;
    };
    Bitmap Draw(uint32_t glyph, const Look& look); // main thread only

    ~Font();

private:
    explicit Font(const char* file);
    void FindRules();
    bool ShapePlain(std::string_view text, size_t begin, size_t end, std::vector<Glyph>& glyphs) const;
    struct Handles;
    std::unique_ptr<Handles> _handles;
};
