#pragma once
#include "engine/core/Geometry.h"
#include "engine/data/Fields.h"

namespace Game {

struct MasterSkillTextDataSerilizer {
    std::string skill_id, skill_description1, skill_description2;
    FIELDS(NoBase, skill_id, skill_description1, skill_description2)
};
struct MasterSkillTextSerilizer {
    std::vector<MasterSkillTextDataSerilizer> data;
    FIELDS(NoBase, data)
};

// What a skill does and when, with places like [$1*10/100] for numbers that depend on its level.
struct MasterSkillTextData {
    enum class CalcMode : int { PLUS, MINUS, MUL, DIV };

    int skillId = 0;
    std::string skillDescription1; // the effect
    std::string skillDescription2; // the condition

    MasterSkillTextData() = default;
    explicit MasterSkillTextData(const MasterSkillTextDataSerilizer& row);

    std::string GetSkillEffectText(int skillLv, Color paramColor) const;
    std::string GetSkillConditionText(int skillLv, Color paramColor) const;
    std::string AnalyzeSkillText(std::string_view skillText, int skillLv, Color paramColor) const;

    // The value of one place, worked out from left to right.
    static int CalcEffectParam(std::string_view matchingStr, int srcParam1, int srcParam2);
};

} // namespace Game
