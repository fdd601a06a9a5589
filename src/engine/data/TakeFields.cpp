/*
 * Compares names without regard to underscores or the case of ASCII letters, so quest_name,
 * questName and _QuestName are all the same. Both names must run out together.
 */
#include "engine/data/TakeFields.h"

bool engine::SameWords(std::string_view one, std::string_view other) {
    auto letter = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + ('a' - 'A')) : c; };
    size_t i = 0, j = 0;
    for (;; ++i, ++j) {
        while (i < one.size() && one[i] == '_') ++i;
        while (j < other.size() && other[j] == '_') ++j;
        if (i == one.size() || j == other.size()) return i == one.size() && j == other.size();
        if (letter(one[i]) != letter(other[j])) return false;
    }
}
