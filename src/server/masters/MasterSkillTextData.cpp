#include "server/masters/MasterSkillTextData.h"
#include "engine/data/Format.h"
#include "engine/data/TextTools.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

namespace {
// The places of a kind, "[$1" or "[$2" up to the next "]" in the same line, are handed to a function one by one and
// replaced by a text.
template <class Each>
std::string ReplacePlaces(std::string_view text, std::string_view kind, std::string_view by, Each&& each) {
    std::string result;
    for (size_t start; (start = text.find(kind)) != text.npos;) {
        const size_t end = text.find_first_of("]\n", start + kind.size());
        const bool isPlace = end != text.npos && text[end] == ']';
        const size_t next = isPlace ? end + 1 : start + 1;
        result += text.substr(0, isPlace ? start : next);
        if (isPlace) {
            result += by;
            each(text.substr(start, next - start));
        }
        text.remove_prefix(next);
    }
    return result += text;
}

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
    const char* after = isColored ? "</color>" : "";
    auto* effect = MasterDataManager::GetSkillEffectData(skillId, skillLv);

    std::string result(skillText);
    std::string numbers[2];
    for (int i = 0; i < 2; ++i) { // every place of a kind shows the number of the first
        std::optional<int> number;
        result =
            ReplacePlaces(result, i == 0 ? "[$1" : "[$2", before + (i == 0 ? "{0}" : "{1}") + after, [&](auto place) {
                if (!number)
                    number =
                        effect ? CalcEffectParam(place, effect->skill_effect_param1, effect->skill_effect_param2) : 0;
            });
        numbers[i] = std::to_string(number.value_or(0));
    }
    return TextTools::Replace(TextTools::Replace(result, "{0}", numbers[0]), "{1}", numbers[1]);
}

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
