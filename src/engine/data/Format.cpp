/*
 * Fills the numbered places of a text with values. FillPlaces walks through the text, and
 * FormatValue::Append chooses by the type of the value: texts go in as they are, times through
 * AppendTime, and numbers with a style through ReadNumberStyle and AppendNumber. Rounding and
 * grouping work on the written decimal digits, not on the binary number. The parts of a time are
 * padded by the same AppendNumber.
 */
#include "engine/data/Format.h"

#include <charconv>
#include <cmath>
#include <optional>

namespace engine {
namespace {
// How a number is written: "#,0" has one whole digit at least, in groups, and no decimals.
struct NumberStyle {
    size_t wholeDigits = 0, leastDecimals = 0, mostDecimals = 0;
    bool grouped = false;
};

// Gives nothing for a style with any other mark, which leaves the place unfilled. "d4" asks for
// four whole digits, and "d" alone for one.
std::optional<NumberStyle> ReadNumberStyle(std::string_view style) {
    NumberStyle result;
    if (style.starts_with('d') || style.starts_with('D')) {
        // At most two digits may follow the letter, which limits the padding to 99.
        if (style.size() > 3) return {};
        for (char digit : style.substr(1)) {
            if (digit < '0' || digit > '9') return {};
            result.wholeDigits = result.wholeDigits * 10 + (digit - '0');
        }
        result.wholeDigits = std::max<size_t>(result.wholeDigits, 1);
        return result;
    }
    bool inDecimals = false;
    // From the first 0 on, each further mark before the point counts as a wanted digit, so "0##"
    // wants three and "##0" one. "#,0.0#" gives one whole digit, groups, at least one decimal and
    // at most two.
    for (char mark : style) {
        if (mark == '.' && !inDecimals)
            inDecimals = true;
        else if (mark == ',' && !inDecimals)
            result.grouped = true;
        else if (mark != '0' && mark != '#')
            return {};
        else if (!inDecimals)
            result.wholeDigits += mark == '0' || result.wholeDigits > 0;
        else if (++result.mostDecimals; mark == '0')
            result.leastDecimals = result.mostDecimals;
    }
    return result;
}

// All digits that tell the number from its neighbours, without an exponent.
std::string Digits(auto number) {
    // Doubles are longest in this form near 1e-308, with some 330 characters, so the buffer holds
    // them all.
    char buffer[400];
    std::to_chars_result end;
    if constexpr (std::floating_point<decltype(number)>)
        end = std::to_chars(buffer, std::end(buffer), number, std::chars_format::fixed);
    else
        end = std::to_chars(buffer, std::end(buffer), number);
    return {buffer, end.ptr};
}

// Rounds the written digits, halves away from zero: 1.005 becomes 1.01, as a reader expects.
void RoundDecimals(std::string& whole, std::string& decimals, size_t count) {
    if (decimals.size() <= count) return;
    bool up = decimals[count] >= '5';
    decimals.resize(count);
    // The carry runs from the last kept decimal into the whole digits. For 9.995 with two
    // decimals, 99 becomes 00, then 9 becomes 0, and the 1 put in front gives 10.00.
    for (auto* digits : {&decimals, &whole}) {
        for (auto digit = digits->rbegin(); up && digit != digits->rend(); ++digit) {
            up = *digit == '9';
            *digit = up ? '0' : char(*digit + 1);
        }
    }
    if (up) whole.insert(0, 1, '1');
}

void AppendNumber(std::string& result, std::string digits, const NumberStyle& style) {
    bool negative = digits.starts_with('-');
    // Without a point, find gives npos, and the minimum makes the whole text count as whole
    // digits.
    size_t point = std::min(digits.find('.'), digits.size());
    std::string whole = digits.substr(negative, point - negative);
    std::string decimals = point < digits.size() ? digits.substr(point + 1) : "";
    RoundDecimals(whole, decimals, style.mostDecimals);

    // Zeros at both ends go before the sign is decided, so -0.004 under "0.00" has no digits left
    // and becomes 0.00 without a minus. The style then puts back the zeros it wants, and "###"
    // wants none.
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    while (!decimals.empty() && decimals.back() == '0') decimals.pop_back();
    if (negative && !(whole.empty() && decimals.empty())) result += '-';

    if (whole.size() < style.wholeDigits) whole.insert(0, style.wholeDigits - whole.size(), '0');
    for (size_t index = 0; index < whole.size(); ++index) {
        // A comma goes where the digits still to come are a multiple of three: 1234567 gets one
        // before the 2 and one before the 5. Padding zeros are grouped too, as they are already in
        // place.
        if (style.grouped && index > 0 && (whole.size() - index) % 3 == 0) result += ',';
        result += whole[index];
    }
    if (decimals.size() < style.leastDecimals) decimals.resize(style.leastDecimals, '0');
    if (!decimals.empty()) result += '.' + decimals;
}

void AppendTime(std::string& result, Clock::Time time, std::string_view style) {
    std::tm calendar = Clock::Local(time);
    if (style.empty()) style = "yyyy-MM-dd HH:mm:ss";
    while (!style.empty()) {
        // A run of one letter is one part, and its length is the least number of digits: in March
        // "M" gives 3 and "MM" gives 03.
        size_t length = std::min(style.find_first_not_of(style[0]), style.size());
        int year = calendar.tm_year + 1900;
        // Stays -1 for a run that is no part of a time, such as "-" or ":", which is then copied
        // as it stands.
        int number = -1;
        switch (style[0]) {
        case 'y': number = length < 3 ? year % 100 : year; break;
        case 'M': number = calendar.tm_mon + 1; break;
        case 'd': number = calendar.tm_mday; break;
        case 'H': number = calendar.tm_hour; break;
        case 'm': number = calendar.tm_min; break;
        case 's': number = calendar.tm_sec; break;
        }
        if (number < 0)
            result += style.substr(0, length);
        else
            AppendNumber(result, Digits(number), {.wholeDigits = length});
        style.remove_prefix(length);
    }
}
} // namespace

bool FormatValue::Append(std::string& result, std::string_view style) const {
    return std::visit(
        [&](auto value) {
            using Value = decltype(value);
            if constexpr (std::same_as<Value, Clock::Time>) {
                AppendTime(result, value, style);
            } else if constexpr (std::same_as<Value, std::string_view> || std::same_as<Value, char>) {
                result += value;
            } else if (style.empty() || (std::floating_point<Value> && !std::isfinite(double(value)))) {
                // Infinity and NaN come out as words, which AppendNumber could not round or group,
                // so they ignore the style.
                result += Digits(value);
            } else if (auto numberStyle = ReadNumberStyle(style)) {
                AppendNumber(result, Digits(value), *numberStyle);
            } else {
                // Nothing has been appended yet, so the caller can still keep the place as
                // written.
                return false;
            }
            return true;
        },
        _value);
}

std::string FillPlaces(std::string_view text, std::span<const FormatValue> values) {
    std::string result;
    while (!text.empty()) {
        size_t plain = std::min(text.find_first_of("{}"), text.size());
        result += text.substr(0, plain);
        text.remove_prefix(plain);
        if (text.empty()) break;
        // Doubled braces are taken before places, so "{{0}}" gives "{0}" and fills nothing.
        if (text.starts_with("{{") || text.starts_with("}}")) {
            result += text[0];
            text.remove_prefix(2);
            continue;
        }
        size_t end = text.find('}');
        if (text[0] == '{' && end != text.npos) {
            const char* close = text.data() + end;
            size_t index = 0;
            // For "{1:0.0}" this reads 1 and stops at the colon, and the rest up to the brace is
            // the style. "{name}" and "{1x}" are no places.
            auto [after, error] = std::from_chars(text.data() + 1, close, index);
            bool isPlace = error == std::errc() && (after == close || *after == ':');
            std::string_view style = isPlace && after != close ? std::string_view(after + 1, close) : "";
            if (isPlace && index < values.size() && values[index].Append(result, style)) {
                text.remove_prefix(end + 1);
                continue;
            }
        }
        // Only the brace itself is passed over, so a place further on is still found: "{a {0}"
        // keeps "{a " and fills {0}.
        result += text[0];
        text.remove_prefix(1);
    }
    return result;
}
} // namespace engine
