/*
 * Writes skill texts with the numbers that belong to a level. AnalyzeSkillText first swaps each
 * place in the text for a mark, with colour tags around it if wanted, then looks up the effect row
 * and puts the computed numbers where the marks are. FindPlace locates the places, and
 * CalcEffectParam works out their value through Combine.
 */
#include "server/masters/MasterSkillTextData.h"
#include "engine/data/TextTools.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

namespace {
// The first place of a kind: from "[$1" or "[$2" to the next "]" in the same line. Empty when there is none.
std::string_view FindPlace(std::string_view text, std::string_view kind) {
    // A line break or the end of the text before the "]" rules out this start, and the search goes
    // on one character later: "[$1\n[$1*2]" gives "[$1*2]". The result is a view into text and is
    // valid only until that text changes.
    for (size_t start = 0; (start = text.find(kind, start)) != text.npos; ++start)
        if (size_t end = text.find_first_of("]\n", start); end != text.npos && text[end] == ']')
            return text.substr(start, end + 1 - start);
    return {};
}

// Needs a text that isn't empty, as it reads the first character; CalcEffectParam checks the
// length before calling it.
bool IsDelimiter(std::string_view text) {
    return std::string_view("[]+-*/").find(text.front()) != text.npos || text.starts_with("$1") ||
           text.starts_with("$2");
}

// On 32 bits, without an overflow or a division by zero.
int Combine(MasterSkillTextData::CalcMode mode, int result, int value) {
    using enum MasterSkillTextData::CalcMode;
    switch (mode) {
    case PLUS: return int(uint32_t(result) + uint32_t(value));
    case MINUS: return int(uint32_t(result) - uint32_t(value));
    case MUL: return int(uint32_t(result) * uint32_t(value));
    // Divides in 64 bits because the lowest int divided by -1 doesn't fit in 32. Fractions are cut
    // off: 7 / 2 gives 3.
    case DIV: return value == 0 ? 0 : int(int64_t(result) / value);
    }
    return result;
}
} // namespace

MasterSkillTextData::MasterSkillTextData(const MasterSkillTextDataSerilizer& row)
    : skillId(TextTools::ToNumber<int>(row.skill_id).value_or(0)),
      skillDescription1(TextTools::Replace(row.skill_description1, "\\n", "\n")),
      skillDescription2(TextTools::Replace(row.skill_description2, "\\n", "\n")) {}

std::string MasterSkillTextData::GetSkillEffectText(int skillLv, Color paramColor) const {
    return AnalyzeSkillText(skillDescription1, skillLv, paramColor);
}

std::string MasterSkillTextData::GetSkillConditionText(int skillLv, Color paramColor) const {
    return AnalyzeSkillText(skillDescription2, skillLv, paramColor);
}

std::string MasterSkillTextData::AnalyzeSkillText(std::string_view skillText, int skillLv, Color paramColor) const {
    const bool isColored = paramColor != Color{0, 0, 0, 0};
    const std::string before = isColored ? "<Color=#" + TextTools::ToHex(paramColor) + ">" : "";
    const std::string after = isColored ? "</color>" : "";

    // Works on a copy, since the formulas are still read from skillText after their places here
    // have become marks.
    std::string result(skillText);
    for (auto [kind, mark] : {std::pair("[$1", "{0}"), {"[$2", "{1}"}})
        for (std::string_view place; !(place = FindPlace(result, kind)).empty();)
            result.replace(size_t(place.data() - result.data()), place.size(), before + mark + after);

    // All places of a kind show the number of the first.
    auto* effect = MasterDataManager::GetSkillEffectData(skillId, skillLv);
    // Gives 0 when the skill has no effect row at this level.
    const auto number = [&](std::string_view kind) {
        return std::to_string(effect ? CalcEffectParam(FindPlace(skillText, kind), effect->skill_effect_param1,
                                           effect->skill_effect_param2)
                                     : 0);
    };
    return TextTools::Replace(TextTools::Replace(result, "{0}", number("[$1")), "{1}", number("[$2"));
}

// Reads one token at a time and applies it at once, without precedence. With srcParam1 250,
// "[$1*10/100]" goes 250, 2500, 25, but "[10/100*$1]" goes 10, 0, 0, so multiply before dividing.
int MasterSkillTextData::CalcEffectParam(std::string_view matchingStr, int srcParam1, int srcParam2) {
    int result = 0;
    CalcMode mode = CalcMode::PLUS;
    while (!matchingStr.empty()) {
        const char sign = matchingStr.front();
        size_t length = 1;
        if (matchingStr.starts_with("$1"))
            result = Combine(mode, result, srcParam1), length = 2;
        else if (matchingStr.starts_with("$2"))
            result = Combine(mode, result, srcParam2), length = 2;
        else if (size_t operation = std::string_view("+-*/").find(sign); operation != std::string_view::npos)
            mode = CalcMode(operation);
        else if (sign != '[' && sign != ']') {
            while (length < matchingStr.size() && !IsDelimiter(matchingStr.substr(length))) ++length;
            auto number = TextTools::Trim(matchingStr.substr(0, length));
            if (!number.empty()) result = Combine(mode, result, TextTools::ToNumber<int>(number).value_or(0));
        }
        matchingStr.remove_prefix(length);
    }
    return result;
}

} // namespace Game
