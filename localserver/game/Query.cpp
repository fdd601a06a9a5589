/*
 * Takes apart a text such as "a=1&b=2" and hands out its values as text, numbers or lists. The
 * constructor splits first and unescapes each part afterwards, so %26 and %3D stay within a value.
 * The readers build on Text, so a missing name throws Refusal in each of them.
 */
#include "game/Query.h"

#include <charconv>

static std::string Unescape(std::string_view text, Query::Plus plus) {
    std::string result;
    for (size_t i = 0; i < text.size(); i++) {
        if (text[i] == '%') {
            std::string_view digits = text.substr(i + 1, 2);
            uint8_t code = 0;
            auto [end, error] = std::from_chars(digits.begin(), digits.end(), code, 16);
            // The error needs no look: two hex digits fit into a byte. "%4" fails by its size,
            // "%4x" by its end.
            if (digits.size() < 2 || end != digits.end()) throw Refusal{};
            result += char(code);
            i += 2;
        } else {
            result += text[i] == '+' && plus == Query::Plus::isSpace ? ' ' : text[i];
        }
    }
    return result;
}

Query::Query(std::string_view text, Plus plus) {
    while (!text.empty()) {
        std::string_view pair = text.substr(0, text.find('&'));
        text.remove_prefix(std::min(pair.size() + 1, text.size()));
        size_t middle = std::min(pair.find('='), pair.size());
        // A pair without "=" gets an empty value. Of two equal names the first one counts, as
        // emplace replaces nothing.
        _values.emplace(
            Unescape(pair.substr(0, middle), plus), Unescape(pair.substr(std::min(middle + 1, pair.size())), plus));
    }
}

const std::string& Query::Text(const std::string& name) const {
    auto found = _values.find(name);
    if (found == _values.end()) throw Refusal{};
    return found->second;
}

int64_t Query::Number(const std::string& name) const {
    const std::string& text = Text(name);
    int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Refuses "12a", " 12" and "+12", and numbers beyond 64 bits.
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) throw Refusal{};
    return number;
}

int64_t Query::Number(const std::string& name, int64_t lowest, int64_t highest) const {
    int64_t number = Number(name);
    if (number < lowest || number > highest) throw Refusal{};
    return number;
}

std::vector<int64_t> Query::List(const std::string& countName, const std::string& name) const {
    // Each number needs a value of its own, so a larger count cannot be honest and is refused
    // before memory is taken for it.
    std::vector<int64_t> numbers(size_t(Number(countName, 0, int64_t(_values.size()))));
    for (size_t i = 0; i < numbers.size(); i++) numbers[i] = Number(name + std::to_string(i));
    return numbers;
}
