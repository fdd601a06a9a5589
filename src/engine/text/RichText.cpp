/*
 * Turns a tagged string into bare text plus runs of one look. Parse first collects each
 * well-formed tag with its byte range, then pairs closings with openings, and last copies the
 * source between paired tags while a stack of looks follows the nesting. Tags left without a
 * partner are passed over in that last step, so their characters are copied like other text.
 */
#include "engine/text/RichText.h"
#include "engine/data/TextTools.h"

#include <algorithm>
#include <array>

namespace {
enum class Kind { color, size, bold };

struct Tag {
    size_t begin = 0, end = 0; // in the source
    Kind kind = Kind::bold;
    bool closes = false;
    bool hasPartner = false;
    RichText::Look look; // only what this tag changes
};

// Folds only the ASCII letters of `text`; `lowerCase` must be in lower case already.
bool IsSame(std::string_view text, std::string_view lowerCase) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::ranges::equal(text, lowerCase, {}, lower);
}

std::optional<Color> ReadColor(std::string_view value) {
    if (IsSame(value, "red")) return Color{1, 0, 0, 1};
    if (IsSame(value, "yellow")) return Color{1, 0.886f, 0.478f, 1}; // the gold of headings
    return TextTools::ToColor(value);
}

// What stands between "<" and ">".
std::optional<Tag> ReadTag(std::string_view inner) {
    for (auto [name, kind] : {std::pair{"/color", Kind::color}, {"/size", Kind::size}, {"/b", Kind::bold}}) {
        if (IsSame(inner, name)) return Tag{.kind = kind, .closes = true};
    }
    if (IsSame(inner, "b")) return Tag{.kind = Kind::bold, .look = {.bold = true}};
    const size_t equals = inner.find('=');
    if (equals == inner.npos) return {};
    const auto name = inner.substr(0, equals), value = inner.substr(equals + 1);
    if (IsSame(name, "color")) {
        if (auto color = ReadColor(value)) return Tag{.kind = Kind::color, .look = {.color = color}};
    } else if (IsSame(name, "size")) {
        auto size = TextTools::ToNumber<uint32_t>(value);
        if (size && *size <= 0xffff) return Tag{.kind = Kind::size, .look = {.size = float(*size)}};
    }
    return {};
}

std::vector<Tag> FindTags(std::string_view source) {
    constexpr size_t longest = 16; // <color=#RRGGBBAA> without its brackets
    std::vector<Tag> tags;
    for (size_t at = source.find('<'); at != source.npos; at = source.find('<', at + 1)) {
        // One character above the longest leaves room for the ">", and a lone "<" never costs a
        // search through the rest of the text.
        const auto inner = source.substr(at + 1, longest + 1);
        const size_t end = inner.find('>');
        if (end == inner.npos) continue;
        if (auto tag = ReadTag(inner.substr(0, end))) {
            tag->begin = at;
            // For "<b>" at byte 5, `end` is 1 and the tag ends at 8, the byte after its ">".
            tag->end = at + end + 2;
            tags.push_back(*tag);
        }
    }
    return tags;
}

// A closing belongs to the nearest open tag of its kind; those opened in between stay without a partner.
void FindPartners(std::vector<Tag>& tags) {
    std::vector<Tag*> open;
    // Open tags by kind. A closing whose kind has none is ignored; without this count it would
    // empty the stack in search of a partner.
    std::array<int, 3> count{};
    for (Tag& tag : tags) {
        if (!tag.closes) {
            open.push_back(&tag);
            ++count[size_t(tag.kind)];
        } else if (count[size_t(tag.kind)] > 0) {
            Tag* last = nullptr;
            // In "<b><size=30></b></size>" the "</b>" drops the size tag on its way to "<b>". The
            // "</size>" then finds a count of 0, so both size tags stay in the text.
            do {
                last = open.back();
                open.pop_back();
                --count[size_t(last->kind)];
            } while (last->kind != tag.kind);
            last->hasPartner = tag.hasPartner = true;
        }
    }
}
} // namespace

RichText RichText::Plain(std::string source) {
    // Read before the string is moved from.
    const size_t end = source.size();
    return {std::move(source), {{end, {}}}};
}

RichText RichText::Parse(std::string_view source) {
    auto tags = FindTags(source);
    FindPartners(tags);

    RichText rich;
    // The first look is the text's own and is never popped, as only paired closings pop.
    std::vector<Look> looks{{}};
    size_t from = 0;
    auto add = [&](size_t to) {
        if (to > from) {
            rich.text += source.substr(from, to - from);
            // Neighbours of equal look share a part: "a<b></b>c" becomes "ac" with a single part.
            if (rich.parts.empty() || rich.parts.back().look != looks.back()) rich.parts.push_back({0, looks.back()});
            rich.parts.back().end = rich.text.size();
        }
    };
    for (const Tag& tag : tags) {
        if (!tag.hasPartner) continue;
        add(tag.begin);
        from = tag.end;
        if (tag.closes) {
            looks.pop_back();
        } else {
            Look look = looks.back();
            if (tag.look.color) look.color = tag.look.color;
            if (tag.look.size) look.size = tag.look.size;
            look.bold |= tag.look.bold;
            looks.push_back(look);
        }
    }
    add(source.size());
    // A text that is empty, or nothing but tags, still needs its one part.
    if (rich.parts.empty()) rich.parts.push_back({0, looks.back()});
    return rich;
}
