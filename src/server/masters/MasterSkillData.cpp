/*
 * Builds a skill from its reply and words its effect and condition, leaving numbers and colours to
 * the skill's text row.
 */
#include "server/masters/MasterSkillData.h"
#include "engine/data/TakeFields.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

MasterSkillData::MasterSkillData(const MasterSkillDataResponse& reply) {
    TakeFields(reply, *this);
}

std::string MasterSkillData::GetSkillEffectText(int skillLv, Color paramColor) const {
    // Without a text row the skill's name and a fixed ending are shown; level and colour then play
    // no part.
    auto* text = MasterDataManager::GetSkillText(skillId);
    return text ? text->GetSkillEffectText(skillLv, paramColor) : skillName + "の効果";
}

std::string MasterSkillData::GetSkillConditionText(int skillLv, Color paramColor) const {
    auto* text = MasterDataManager::GetSkillText(skillId);
    return text ? text->GetSkillConditionText(skillLv, paramColor) : skillName + "の条件";
}

} // namespace Game
