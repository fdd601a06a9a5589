#pragma once
#include "engine/core/Geometry.h"

#include <optional>
#include <string>
#include <string_view>

// Small services on UTF-8 texts.
class TextTools {
public:
    // A decimal number with blanks around it; none when the text is anything else or does not fit. For int32_t,
    // uint32_t, int64_t, uint64_t, float and double.
    template <class Number> static std::optional<Number> ToNumber(std::string_view text);

    // Lengths and places count UTF-16 units, as the server and the limits of the input fields do: an emoji has two.
    static size_t Length(std::string_view text);
    // At most `length` units from a place on. A character that lies across an end belongs to what follows it.
    static std::string_view Cut(std::string_view text, size_t from, size_t length = size_t(-1));

    // Each place where the first text stands gets the second.
    static std::string Replace(std::string_view text, std::string_view from, std::string_view to);

    static std::string_view Trim(std::string_view text); // of all white space, the ideographic one too

    // For a value inside an address: only letters, digits and - _ . ~ stay.
    static std::string EscapeData(std::string_view text);
    // For a whole address or query: what divides its parts stays too.
    static std::string EscapeText(std::string_view text);

    static std::string ToHex(Color color);                      // "FF8000FF": red, green, blue, alpha
    static std::optional<Color> ToColor(std::string_view text); // "#FF8000" or "#FF8000FF"; none for anything else
};
