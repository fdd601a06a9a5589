/*
 * Fills one skill window from the master data; a negative idx marks the leader's skill, which
 * shows a title backing instead of a level.
 */
#include "units/detail/UnitDetailSkillWindow.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"

namespace Game {
CLASS(UnitDetailSkillWindow)

void UnitDetailSkillWindow::SetSkill(int idx, int skillId, int skillLv) {
    const auto* skill = MasterDataManager::GetSkillData(skillId);
    if (!skill) {
        // An unknown id is shown in place of the name, and the other fields stay as they were.
        _skillNameText->text = Format("無効なスキルID:{0}", skillId);
        return;
    }
    const bool isLeader = idx < 0;
    // Places count from 0 but titles from 1, so idx 0 reads スキル1.
    _skillTitleText->text = isLeader ? "Lスキル" : Format("スキル{0}", idx + 1);
    _leaderTitle->SetActive(isLeader);
    _skillLvElement->SetActive(!isLeader);
    _skillLvText->text = Format("{0}/{1}", skillLv, skill->skillLevelMax);
    _skillNameText->text = skill->skillName;
    const Color asItIs{0, 0, 0, 0};
    _skillEffectText->text = skill->GetSkillEffectText(skillLv, asItIs);
    _skillConditionText->text = skill->GetSkillConditionText(skillLv, asItIs);
}

} // namespace Game
