#pragma once
#include "engine/draw/Quads.h"

#include <unordered_map>

// The pictures of all glyphs that texts show, white, side by side on shared pages. A page lives while a text holds it;
// one that nobody holds makes room for new glyphs, so that a long play with many sizes needs no more memory.
class GlyphPages {
public:
    struct Page : std::enable_shared_from_this<Page> {
        Page(int width, int height) : picture(width, height) {}
        Picture picture;
        int x = 1, y = 1, rowHeight = 0; // where the next glyph goes
        uint64_t frame = 0;              // in which it was asked for last
    };
    struct Glyph {
        Page* page = nullptr; // none when there is nothing to draw
        Box part;             // of the page, with one empty pixel around it
        int x = 0, y = 0;     // its upper left corner, from its place on the base line
    };
    // Sizes and places are kept in quarters of a pixel.
    struct Look {
        uint16_t id = 0;
        uint16_t size = 0;
        uint16_t edge = 0; // above 0: the edge alone
        uint8_t shift = 0; // to the right, below 4
        bool bold = false, italic = false;
        Color shade; // at the feet; the heads are white
        bool operator==(const Look&) const = default;
    };

    static GlyphPages& Get();
    const Glyph& Find(const Look& look); // good until the next call, or as long as the page is held
    size_t Count() const { return _pages.size(); }

private:
    Glyph Draw(const Look& look);
    Page& PageFor(int width, int height);
    void MakeSpare();
    void EmptyUnused();

    struct Hash {
        size_t operator()(const Look& look) const;
    };
    std::unordered_map<Look, Glyph, Hash> _glyphs;
    std::vector<Shared<Page>> _pages;    // the one that is being filled comes last
    std::vector<Shared<Page>> _spare;    // empty ones
    std::weak_ptr<Shared<Page>> _coming; // one more, from the background
};
