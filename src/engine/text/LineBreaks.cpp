/*
 * Finds the places where Japanese text may break, as byte offsets, with the rules of ICU.
 * FindLineBreaks returns what the strict rules allow. FindPhraseBreaks starts from the rules for
 * phrases and drops the breaks within a phrase, as BeginsPhrase sees it, if the phrase fits on a
 * line.
 */
#include "engine/text/LineBreaks.h"
#include "engine/core/Report.h"

#include <algorithm>
#include <memory>
#include <unicode/brkiter.h>
#include <unicode/uscript.h>

static std::unique_ptr<icu::BreakIterator> RulesOf(const char* locale) {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::BreakIterator> rules(icu::BreakIterator::createLineInstance(icu::Locale(locale), status));
    if (!rules) throw FatalError("the rules for Japanese line breaks are missing");
    return rules;
}

static std::vector<size_t> Find(icu::BreakIterator& breaks, std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    UText bytes = UTEXT_INITIALIZER;
    // ICU reads the UTF-8 in place, so its positions are bytes of `text`.
    utext_openUTF8(&bytes, text.data(), int64_t(text.size()), &status);
    breaks.setText(&bytes, status);
    utext_close(&bytes);
    std::vector<size_t> places;
    if (U_FAILURE(status)) return places;
    // The start is not among the places, but the end of the text is the last one.
    for (int at = breaks.next(); at != icu::BreakIterator::DONE; at = breaks.next()) places.push_back(size_t(at));
    return places;
}

static bool IsHiragana(UChar32 letter) {
    UErrorCode status = U_ZERO_ERROR;
    return uscript_getScript(letter, &status) == USCRIPT_HIRAGANA;
}

// The rules for phrases know few words, and tear the others. A phrase begins after a sign or after an ending in
// hiragana, such as a particle: not between two kanji, nor between a word and its ending.
static bool BeginsPhrase(std::string_view before, std::string_view after) {
    UChar32 last = 0, next = 0;
    auto end = int32_t(before.size()), begin = 0;
    U8_PREV(before.data(), 0, end, last);
    U8_NEXT(after.data(), begin, int32_t(after.size()), next);
    if (!u_isalnum(last) || !u_isalnum(next)) return true;
    if (!IsHiragana(last)) return false;
    constexpr std::string_view endings[] = {
        "いる", "ください", "てい", "さい", "しょう", "すか", "すい", "すく", "様"}; // くだ/さい, や/すい, ひとり/様
    if (std::ranges::any_of(endings, [&](auto ending) { return after.starts_with(ending); })) return false;
    auto isOneOf = [&](std::u32string_view letters) { return letters.find(char32_t(last)) != letters.npos; };
    // After は a new phrase may begin: 私は/ここ.
    if (IsHiragana(next)) return isOneOf(U"はがをにでとものてへるいうすだなくばた");
    // Before other letters these endings hold on: お客 stays whole. だけ still ends a phrase, although
    // け is in the list.
    return !isOneOf(U"おごきけえめちれ") || before.ends_with("だけ");
}

std::vector<size_t> FindLineBreaks(std::string_view text) {
    // An iterator holds its text and position, so each thread has its own.
    thread_local const auto rules = RulesOf("ja@lb=strict");
    return Find(*rules, text);
}

std::vector<size_t> FindPhraseBreaks(std::string_view text, size_t letters) {
    thread_local const auto rules = RulesOf("ja@lb=strict;lw=phrase");
    const size_t longest = letters * 3; // bytes, as kana and kanji have them
    std::vector<size_t> phrases;
    // `begin` is where the current phrase starts, and `kept` counts the breaks settled before it.
    size_t begin = 0, kept = 0;
    for (size_t place : Find(*rules, text)) {
        phrases.push_back(place);
        if (place < text.size() && !BeginsPhrase(text.substr(0, place), text.substr(place))) continue;
        const size_t end = text.find_last_not_of(" \n", place - 1) + 1; // what follows hangs over the line's end
        // Leaves only the break at the phrase's end. With breaks at 6, 12 and 18 and a phrase that
        // ends at 18, 10 letters allow 30 bytes, and 6 and 12 go; 5 letters allow 15, so all three
        // stay and the phrase can still wrap.
        if (end <= begin + longest) phrases.erase(phrases.begin() + std::ptrdiff_t(kept), phrases.end() - 1);
        begin = place;
        kept = phrases.size();
    }
    return phrases;
}
