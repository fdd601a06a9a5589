#include "engine/text/LineBreaks.h"
#include "engine/core/Report.h"

#include <algorithm>
#include <memory>
#include <unicode/brkiter.h>

static std::unique_ptr<icu::BreakIterator> RulesOf(const char* locale) {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::BreakIterator> rules(icu::BreakIterator::createLineInstance(icu::Locale(locale), status));
    if (!rules) throw FatalError("the rules for Japanese line breaks are missing");
    return rules;
}

static std::vector<size_t> Find(icu::BreakIterator& breaks, std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    UText bytes = UTEXT_INITIALIZER;
    utext_openUTF8(&bytes, text.data(), int64_t(text.size()), &status);
    breaks.setText(&bytes, status);
    utext_close(&bytes);
    std::vector<size_t> places;
    if (U_FAILURE(status)) return places;
    for (int at = breaks.next(); at != icu::BreakIterator::DONE; at = breaks.next()) places.push_back(size_t(at));
    return places;
}

std::vector<size_t> FindLineBreaks(std::string_view text) {
    thread_local const auto rules = RulesOf("ja@lb=strict");
    return Find(*rules, text);
}

std::vector<size_t> FindPhraseBreaks(std::string_view text) {
    thread_local const auto rules = RulesOf("ja@lb=strict;lw=phrase");
    auto places = Find(*rules, text);
    // The rules tear a few endings that everybody reads as one.
    constexpr std::pair<std::string_view, std::string_view> torn[] = {
        {"くだ", "さい"}, {"ま", "しょう"}, {"や", "すい"}, {"や", "すく"}, {"", "てい"}};
    std::erase_if(places, [&](size_t place) {
        const auto before = text.substr(0, place), after = text.substr(place);
        return std::ranges::any_of(
            torn, [&](auto& word) { return before.ends_with(word.first) && after.starts_with(word.second); });
    });
    return places;
}
