#pragma once
#include <string_view>
#include <vector>

namespace Kesh {

// The parts between the separators, empty ones too; one at least. They are views into the text.
inline std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (size_t from = 0, to; from <= text.size(); from = to + 1) {
        to = std::min(text.find(separator, from), text.size());
        parts.push_back(text.substr(from, to - from));
    }
    return parts;
}

} // namespace Kesh
