#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <utility>

// Names of an enumeration's members, from the compiler. The enumeration needs a fixed underlying type (`enum class`, or
// `enum X : int`), and members from 0 to 255 or -1.
namespace engine {
template <class E, E value> constexpr std::string_view EnumName() {
    std::string_view text = __PRETTY_FUNCTION__; // "... [E = Side, value = Side::left]", or "(Side)7" for no member
    text = text.substr(text.rfind("value = ") + 8);
    text.remove_suffix(1);
    if ((text[0] == '(' && !text.starts_with("(anonymous ")) || text[0] == '-' || (text[0] >= '0' && text[0] <= '9'))
        return {};
    return text.substr(text.rfind(':') + 1);
}

template <class E, int... values>
constexpr std::array<std::string_view, sizeof...(values)> EnumNames(std::integer_sequence<int, values...>) {
    return {EnumName<E, E(values - 1)>()...};
}
} // namespace engine

template <class E> std::optional<E> EnumFromName(std::string_view name) {
    static constexpr auto names = engine::EnumNames<E>(std::make_integer_sequence<int, 257>());
    if (name.empty()) return std::nullopt; // a number, as replies have it
    for (size_t i = 0; i < names.size(); ++i)
        if (names[i] == name) return E(int(i) - 1);
    return std::nullopt;
}

// Empty for a value that is no member.
template <class E> std::string_view NameOf(E value) {
    static constexpr auto names = engine::EnumNames<E>(std::make_integer_sequence<int, 257>());
    auto index = size_t(int(value) + 1);
    return index < names.size() ? names[index] : std::string_view();
}
