/*
 * Static helpers that measure, cut, convert and escape text and keep no state between calls.
 * Length, Cut and Trim step through UTF-8 with one decoder, so they agree on where a character
 * ends, and the first two also share the count of UTF-16 units. Cut and Trim return views into the
 * caller's text, which must therefore outlive the result.
 */
#include "engine/data/TextTools.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace {
// Reads the character at a place and moves the place behind it. A damaged byte counts as one character.
UChar32 NextCharacter(std::string_view text, size_t& place) {
    UChar32 character;
    U8_NEXT(text.data(), place, text.size(), character);
    return character;
}

size_t Units(UChar32 character) {
    // A damaged byte is decoded as a negative value and so counts as one unit.
    return character > 0xFFFF ? 2 : 1;
}

std::string Escape(std::string_view text, std::string_view kept) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string result;
    for (unsigned char byte : text) {
        bool isPlain = (byte >= 'A' && byte <= 'Z') || (byte >= 'a' && byte <= 'z') || (byte >= '0' && byte <= '9');
        // Bytes above 127 are not plain, so a character outside ASCII is escaped byte by byte: "é"
        // becomes "%C3%A9".
        if (isPlain || kept.find(char(byte)) != kept.npos)
            result += char(byte);
        else
            result += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return result;
}
} // namespace

template <class Number> std::optional<Number> TextTools::ToNumber(std::string_view text) {
    text = Trim(text);
    // from_chars takes no plus sign, so one is dropped first. "+-5" keeps its plus and fails below
    // instead of passing as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must reach to the end of the text: "12px" gives none, and so does an empty text.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    if constexpr (std::floating_point<Number>) {
        // from_chars also reads "inf" and "nan".
        if (!std::isfinite(number)) return {};
    }
    return number;
}
// The template's body stands only in this file, so a further number type needs its own line here
// to link.
template std::optional<int32_t> TextTools::ToNumber(std::string_view);
template std::optional<uint32_t> TextTools::ToNumber(std::string_view);
template std::optional<int64_t> TextTools::ToNumber(std::string_view);
template std::optional<uint64_t> TextTools::ToNumber(std::string_view);
template std::optional<float> TextTools::ToNumber(std::string_view);
template std::optional<double> TextTools::ToNumber(std::string_view);

size_t TextTools::Length(std::string_view text) {
    size_t units = 0;
    for (size_t place = 0; place < text.size();) units += Units(NextCharacter(text, place));
    return units;
}

std::string_view TextTools::Cut(std::string_view text, size_t from, size_t length) {
    // The sum is capped because the default length would wrap around with a `from` above 0.
    size_t to = length > size_t(-1) - from ? size_t(-1) : from + length;
    size_t begin = text.size(), end = text.size();
    for (size_t place = 0, units = 0; place < text.size();) {
        size_t start = place;
        units += Units(NextCharacter(text, place));
        // In "a😀b" the units after each character are 1, 3 and 4. A cut from 2 begins at the
        // emoji, and a cut of 2 units from 0 ends before it, so neighbouring cuts neither overlap
        // nor lose a character.
        if (units > from) begin = std::min(begin, start);
        if (units > to) {
            end = start;
            break;
        }
    }
    return text.substr(begin, end - begin);
}

std::string TextTools::Replace(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    // The search goes on behind each match, so inserted text is not searched again: "aaa" with
    // "aa" turned into "b" gives "ba".
    for (size_t place; (place = text.find(from)) != text.npos; text.remove_prefix(place + from.size()))
        result.append(text.substr(0, place)).append(to);
    return result += text;
}

std::string_view TextTools::Trim(std::string_view text) {
    // For a text of blanks alone these two stay crossed, which the last line turns into an empty
    // view.
    size_t begin = text.size(), end = 0;
    for (size_t place = 0; place < text.size();) {
        size_t start = place;
        if (u_isUWhiteSpace(NextCharacter(text, place))) continue;
        begin = std::min(begin, start);
        end = place;
    }
    return begin < end ? text.substr(begin, end - begin) : std::string_view();
}

std::string TextTools::EscapeData(std::string_view text) {
    return Escape(text, "-_.~");
}
std::string TextTools::EscapeText(std::string_view text) {
    return Escape(text, "-_.~;/?:@&=+$,#[]!'()*");
}

std::string TextTools::ToHex(Color color) {
    std::string result;
    for (float part : {color.r, color.g, color.b, color.a}) {
        char digits[3];
        // 0.5 becomes 127.5, is rounded to 128 and written as "80". The clamp keeps it to two
        // digits, which with the closing zero fill the buffer.
        std::snprintf(digits, sizeof digits, "%02X", int(std::lround(std::clamp(part, 0.f, 1.f) * 255)));
        result += digits;
    }
    return result;
}

std::optional<Color> TextTools::ToColor(std::string_view text) {
    uint32_t digits = 0;
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), digits, 16);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    // Without alpha the colour is opaque: FF8000 becomes FF8000FF.
    if (text.size() == 7) digits = digits << 8 | 255;
    auto part = [&](int shift) { return float(digits >> shift & 255) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}
