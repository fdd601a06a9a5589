/*
 * Fills one entry with a unit's icon and, for each of its skill slots, the skill's name and its
 * level out of the maximum, looked up in the master data.
 */
#include "units/deck/DeckSkillListContent.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"

namespace Game {
CLASS(DeckSkillListContent)

void DeckSkillListContent::InitContent(const UserCharacterCardData& userChara) {
    _unitIcon->SetStatus(userChara);
    _unitIcon->SwitchUnderStatus(UnitIcon::StatusType::NONE);
    _unitIcon->InitIcon();
    _unitIcon->SwitchUpperStatus(UnitIcon::StatusType::NONE);
    const auto* master = userChara.GetMasterCharacterData();
    for (size_t i = 0; i < userChara.skillLv.size(); ++i) {
        // Without master data, or with an id that gives no skill, the slot stays visible at half
        // alpha with placeholder texts.
        const auto* skill = master ? MasterDataManager::GetSkillData(master->skillId[i]) : nullptr;
        _skillSlots.at(i)->alpha = skill ? 1 : 0.5f;
        _skillNameTexts.at(i)->text = skill ? skill->skillName : "なし";
        _skillLvNumTexts.at(i)->text = skill ? Format("{0}/{1}", userChara.skillLv[i], skill->skillLevelMax) : "-/-";
    }
}

} // namespace Game
