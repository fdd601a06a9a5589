/*
 * Shapes a text into glyphs, breaks these into lines and places them in a box, keeping the result
 * of each stage. Set takes the text and measures it with unlimited lines; Fit then breaks and
 * shrinks it for a box and writes the places. Breaking lines anew voids the remembered box, so
 * after Set or PreferredSize the places hold only once Fit has run.
 */
#include "engine/text/TextLayout.h"
#include "engine/text/LineBreaks.h"

#include <algorithm>
#include <cmath>

static constexpr float tolerance = 0.05f; // a box made for a text may be smaller by a rounding error

bool TextLayout::Set(std::string_view source, const TextFormat& format) {
    // Without lines nothing was laid out yet, so even an empty first text goes through.
    const bool isSameText = source == _source && !_lines.empty();
    if (isSameText && format == _format) return false;
    // Advances and shifts are kept for a size of 1, so a new size, spacing or alignment needs no
    // shaping. Boldness changes the font, and isRich the text itself.
    const bool keepsGlyphs = isSameText && format.isRich == _format.isRich && format.bold == _format.bold;
    _format = format;
    if (!keepsGlyphs) {
        _source = source;
        _rich = format.isRich && source.find('<') != source.npos ? RichText::Parse(source) : RichText::Plain(_source);
        Shape();
    }
    _lines.clear();
    _natural = {unlimited, 0};
    // Nothing is wider than unlimited, so this pass ends lines at marks alone. Its size later
    // tells whether a box is too narrow.
    BreakLines(unlimited, 1);
    _natural = Size();
    return true;
}

void TextLayout::Shape() {
    _glyphs.clear();
    _breaks.clear();
    static std::vector<Font::Glyph> shaped; // keeps its room from text to text
    size_t begin = 0;
    for (uint32_t part = 0; part < _rich.parts.size(); ++part) {
        const auto& [partEnd, look] = _rich.parts[part];
        Font& font = _format.bold || look.bold ? Font::Bold() : Font::Regular();
        while (begin < partEnd) {
            // Each run lies within one part and one line. Without a further "\n" the search gives
            // npos, and the part's end is the smaller.
            const size_t end = std::min(_rich.text.find('\n', begin), partEnd);
            shaped.clear();
            if (end > begin) font.Shape(_rich.text, begin, end, shaped);
            if (_glyphs.empty()) _glyphs.reserve(shaped.size() + 1);
            for (const auto& glyph : shaped)
                _glyphs.push_back({glyph.id, glyph.offset, part, false, glyph.advance, {glyph.x, glyph.y}, {}});
            // The mark stands at the byte of the "\n", which is then stepped over: in "a\nb" the
            // marks are at 1 and, for the end, at 3.
            if (end < partEnd) _glyphs.push_back({.offset = uint32_t(end), .part = part, .isMark = true});
            begin = end < partEnd ? end + 1 : end;
        }
    }
    const auto last = uint32_t(_rich.parts.size() - 1);
    // Thanks to this mark there is always a glyph, the last line gets ended, and a caret can stand
    // behind the last letter.
    _glyphs.push_back({.offset = uint32_t(_rich.text.size()), .part = last, .isMark = true});
}

using Places = std::vector<size_t>; // bytes, in their order

// Fills `lines` with as much as there is room for, ending them at the given places, and of these at the better ones
// when a line has some. False when one had none.
static bool CutLines(const TextLayout& layout, float width, const Places& places, const Places* better,
    std::vector<TextLayout::Line>& lines) {
    struct Cut {
        // The first glyph that goes to the next line.
        size_t glyph = 0;
        // `x` counts blanks at the end, `width` stops at the last glyph that is none.
        float x = 0, width = 0, size = 0; // of the line up to here
    };
    Cut now, allowed, best; // the last places at which the line may end
    size_t begin = 0;
    bool areGood = true;
    lines.clear();
    auto endLine = [&](const Cut& cut, size_t end) {
        lines.push_back({.begin = begin, .end = end, .width = cut.width, .size = cut.size});
        begin = end;
    };
    auto nextPlace = places.begin();
    const auto& glyphs = layout.Glyphs();
    for (size_t i = 0; i < glyphs.size(); ++i) {
        const TextLayout::Glyph& glyph = glyphs[i];
        const float size = layout.SizeOf(glyph), advance = glyph.advance * size;
        now.glyph = i;
        if (glyph.isMark) {
            // An empty line takes its height from its mark.
            if (now.size == 0) now.size = size;
            endLine(now, i + 1);
            // `allowed` and `best` may keep old places: these lie before the new `begin` and so
            // fail the comparisons below.
            now = {};
            continue;
        }
        // Three bytes suffice, as the ideographic space takes three in UTF-8.
        const std::string_view rest = std::string_view(layout.Text()).substr(glyph.offset, 3);
        const bool isBlank = rest.starts_with(' ') || rest == "\u3000";
        while (nextPlace != places.end() && *nextPlace < glyph.offset) ++nextPlace;
        if (nextPlace != places.end() && *nextPlace == glyph.offset) {
            allowed = now;
            if (!better || std::ranges::binary_search(*better, glyph.offset)) best = now;
        }
        // Blanks may hang over the end of a line. Each line keeps at least one glyph, so this ends
        // even for a width of 0. What moves down can still be too long, hence a loop.
        while (!isBlank && i > begin && now.x + advance > width + tolerance) {
            const bool isGood = best.glyph > begin;
            areGood = areGood && isGood;
            const Cut cut = isGood ? best : allowed.glyph > begin ? allowed : now; // a word longer than the line is cut
            endLine(cut, cut.glyph);
            // These were measured from the start of the old line: after a cut at 80, an `x` of 95
            // becomes 15. `cut` is a copy because it came from one of the three.
            for (Cut* later : {&now, &allowed, &best}) {
                later->x -= cut.x;
                later->width = std::max(later->width - cut.x, 0.f);
            }
            // A maximum can't be reduced by subtraction, so it is taken again from the glyphs that
            // moved down.
            now.size = 0;
            for (size_t moved = begin; moved < i; ++moved) now.size = std::max(now.size, layout.SizeOf(glyphs[moved]));
        }
        now.x += advance;
        now.size = std::max(now.size, size);
        if (!isBlank) now.width = now.x;
    }
    return areGood;
}

// Ends the lines at any of these places when that makes fewer of them.
static bool UseFewer(
    const TextLayout& layout, float width, const Places& places, std::vector<TextLayout::Line>& lines) {
    std::vector<TextLayout::Line> fewer;
    CutLines(layout, width, places, nullptr, fewer);
    if (fewer.size() >= lines.size()) return false;
    lines.swap(fewer);
    return true;
}

void TextLayout::BreakLines(float width, float shrink) {
    const bool mayBreak = _format.wraps && _natural.x * shrink > width + tolerance;
    // Boxes with enough room count as the same width: for a natural width of 300, going from 500
    // to 600 breaks nothing anew.
    if (!mayBreak) width = unlimited;
    if (!_lines.empty() && width == _brokenWidth && shrink == _shrink) return;
    _brokenWidth = width;
    _shrink = shrink;
    // No longer equal to a real box, so the next Fit places the glyphs again.
    _box = {-1, -1};
    Places phrases;
    if (mayBreak) {
        if (_breaks.empty()) _breaks = FindLineBreaks(_rich.text);
        // How many letters of the base size fit: 240 units at size 24 and a shrink of 0.5 make 20.
        phrases = FindPhraseBreaks(_rich.text, size_t(std::max(width, 0.f) / (_format.size * shrink)));
    }
    const bool areWhole = CutLines(*this, width, _breaks, &phrases, _lines);
    // Once a phrase had to be torn, the other places are welcome too if they save a line.
    if (!areWhole) UseFewer(*this, width, _breaks, _lines);
    if (!mayBreak || _format.align != TextAlign::center) return;

    // In the middle of their box, lines read best when they are about equally long.
    std::vector<Line> better;
    while (true) {
        // CutLines forgives one tolerance, so two are taken off: a longest line of 200 gives
        // 199.9, which lets in no more than 199.95. Every round thus has to shorten that line.
        const float narrower = Size().x - 2 * tolerance;
        if (narrower >= width) return; // a letter can be wider than its box
        width = narrower;
        const bool isTorn = !CutLines(*this, width, _breaks, &phrases, better);
        // The lines accepted last stay when the next try tears a phrase that was whole or needs
        // one more line.
        if ((isTorn && areWhole) || better.size() > _lines.size()) return;
        _lines.swap(better);
    }
}

Vector2 TextLayout::Size() const {
    Vector2 size{0, _lines.back().Height()};
    for (const Line& line : _lines) size.x = std::max(size.x, line.width);
    // Spacing applies between lines, not below the last: three of height 30 at 1.5 take 45 + 45 +
    // 30 = 120.
    for (size_t i = 0; i + 1 < _lines.size(); ++i) size.y += _lines[i].Height() * _format.lineSpacing;
    return size;
}

Vector2 TextLayout::PreferredSize(float width) {
    if (!_format.wraps || width >= _natural.x) return _natural;
    BreakLines(width, 1);
    return Size();
}

void TextLayout::ShrinkToFit(Vector2 box) {
    const auto isHigher = [&] { return Size().y > box.y + tolerance; };
    // Leaves the lines of the size it tried in `_lines`. The shrink is a ratio, so sizes from tags
    // follow: 18 instead of 24 turns 40 into 30.
    auto fits = [&](float size) {
        BreakLines(box.x, size / _format.size);
        if (isHigher() && _brokenWidth < unlimited && UseFewer(*this, box.x, _breaks, _lines))
            _brokenWidth = -1; // these lines are for this box only: others are broken between phrases again
        return Size().x <= box.x + tolerance && !isHigher();
    };
    if (fits(_format.size) || _format.smallest <= 0 || _format.smallest >= _format.size) return;
    // Only whole sizes below the full one are tried: 10.5 and 24 give 11 to 23.
    int low = int(std::ceil(_format.smallest)), high = int(std::ceil(_format.size)) - 1;
    while (low < high) {
        // Rounded up, or `low` would stay at 11 for ever between 11 and 12.
        const int middle = (low + high + 1) / 2;
        if (fits(float(middle))) {
            low = middle;
        } else {
            high = middle - 1;
        }
    }
    // The last try may have been another size, so the chosen one is laid out again. The smallest
    // is used even if it doesn't fit.
    fits(float(low));
}

bool TextLayout::Fit(Vector2 box) {
    if (box == _box) return false;
    ShrinkToFit(box);
    _box = box;

    // Negative for a text higher than its box; in the middle it then sticks out equally above and
    // below.
    const float free = box.y - Size().y;
    float top = _format.vertical == VerticalAlign::top      ? 0
                : _format.vertical == VerticalAlign::middle ? free / 2
                                                            : free;
    for (Line& line : _lines) {
        const float side = box.x - line.width;
        line.left = _format.align == TextAlign::left ? 0 : _format.align == TextAlign::center ? side / 2 : side;
        line.top = top;
        float x = line.left;
        for (size_t i = line.begin; i < line.end; ++i) {
            const float size = SizeOf(_glyphs[i]);
            _glyphs[i].place = {x + _glyphs[i].shift.x * size, line.BaseLine() - _glyphs[i].shift.y * size};
            x += _glyphs[i].advance * size;
        }
        top += line.Height() * _format.lineSpacing;
    }
    return true;
}

Rect TextLayout::Bounds() const {
    const Vector2 size = Size();
    float left = _lines.front().left;
    for (const Line& line : _lines) left = std::min(left, line.left);
    return {left, _lines.front().top, size.x, size.y};
}

size_t TextLayout::GlyphAt(size_t offset) const {
    // The first glyph at or after the byte; offsets past the end lead to the closing mark.
    auto found = std::ranges::lower_bound(_glyphs, offset, {}, &Glyph::offset);
    return size_t(std::min(found, _glyphs.end() - 1) - _glyphs.begin());
}

std::vector<Rect> TextLayout::PlacesOf(size_t begin, size_t end) const {
    const size_t first = GlyphAt(begin), last = GlyphAt(end);
    std::vector<Rect> places;
    for (const Line& line : _lines) {
        // A range that ends at the first glyph of a line adds no empty rectangle there.
        if (line.end <= first || line.begin > last || (line.begin == last && first < last)) continue;
        const Glyph& from = _glyphs[std::max(first, line.begin)];
        const Glyph& to = _glyphs[std::min(last, line.end - 1)];
        // If the range goes on in the next line, the rectangle reaches to the far side of this
        // line's last glyph.
        const float right = last < line.end ? to.place.x : to.place.x + to.advance * SizeOf(to);
        places.push_back({from.place.x, line.top, right - from.place.x, line.Height()});
    }
    return places;
}

size_t TextLayout::OffsetAt(Vector2 point) const {
    const Line* line = &_lines.front();
    for (const Line& next : _lines) {
        // A point above all lines falls to the first, one below them to the last.
        if (next.top <= point.y) line = &next;
    }
    size_t i = line->begin;
    for (; i < line->end && !_glyphs[i].isMark; ++i) {
        // The left half of a glyph means the place before it, the right half the place after.
        if (point.x <= _glyphs[i].place.x + _glyphs[i].advance * SizeOf(_glyphs[i]) / 2) break;
    }
    return _glyphs[i].offset; // past the end of a line that was broken: the beginning of the next one
}
