#pragma once
#include "engine/time/Clock.h"

#include <array>
#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace engine {
// What can fill a place of a format text. It lives no longer than the call that it is made for.
class FormatValue {
public:
    FormatValue(std::string_view text) : _value(text) {}
    FormatValue(const std::string& text) : _value(std::string_view(text)) {}
    FormatValue(const char* text) : _value(std::string_view(text ? text : "")) {}
    FormatValue(char letter) : _value(letter) {}
    FormatValue(bool truth) : _value(std::string_view(truth ? "true" : "false")) {}
    FormatValue(std::signed_integral auto number) : _value(int64_t(number)) {}
    FormatValue(std::unsigned_integral auto number) : _value(uint64_t(number)) {}
    FormatValue(float number) : _value(number) {}
    FormatValue(double number) : _value(number) {}
    FormatValue(Clock::Time time) : _value(time) {}
    template <class Enumeration>
        requires std::is_enum_v<Enumeration>
    FormatValue(Enumeration member) : FormatValue(std::underlying_type_t<Enumeration>(member)) {}

    // None when the style does not suit the value.
    bool Append(std::string& result, std::string_view style) const;

private:
    std::variant<std::string_view, char, int64_t, uint64_t, float, double, Clock::Time> _value;
};

std::string FillPlaces(std::string_view text, std::span<const FormatValue> values);
} // namespace engine

// Fills the places {0}, {1} and so on, each as often as it stands there. A place may name a style:
//     {0:d4} {0:0000}    at least four digits        {0:#,0}  1,234,567
//     {0:0.00}           two decimals                {0:###}  nothing for 0
//     {0:M/d HH:mm}      a time, in the device's time zone
// "{{" gives one brace. A place that cannot be filled stays as written, and so does a text without any values.
template <class... Values> std::string Format(std::string_view text, const Values&... values) {
    if constexpr (sizeof...(values) == 0)
        return std::string(text);
    else
        return engine::FillPlaces(text, std::array{engine::FormatValue(values)...});
}
