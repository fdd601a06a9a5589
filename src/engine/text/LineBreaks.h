#pragma once
#include <string_view>
#include <vector>

// Where a line of Japanese text may end: the strict rules, by which no line begins with a small kana, a long-vowel mark
// or a closing bracket. Gives the bytes at which a new line may begin, in order; the end of the text is the last one.
std::vector<size_t> FindLineBreaks(std::string_view text);

// The same between phrases alone, for few words that want to be read at a glance. A phrase of more letters than fit
// into a line may end after each word.
std::vector<size_t> FindPhraseBreaks(std::string_view text, size_t letters);
