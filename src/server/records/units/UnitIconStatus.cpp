/*
 * Fills a unit's icon values from two sources: the player's card gives experience, skills and
 * friendship, the master record gives cost, highest level, attribute and rarity. The way back to
 * either record goes by id, so the status holds no pointer to them.
 */
#include "server/records/units/UnitIconStatus.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void UnitIconStatus::SetStatus(const UserCharacterCardData& userChara) {
    // Serves a card whose master record is not found: the values from the master are then
    // defaults, and no null pointer is read.
    static const MasterCharacterCardData unknown;
    auto* found = userChara.GetMasterCharacterData();
    const MasterCharacterCardData& master = found ? *found : unknown;
    const UnitStatus values = userChara.GetStatus();
    userCharacterId = userChara.userCharacterId;
    masterCharacterId = master.unitMasterId;
    lvNow = values.lv;
    lvMax = master.maxLv;
    exp = userChara.unitExp;
    hpMax = values.hpMax;
    atk = values.atk;
    cost = master.cost;
    evolution = master.evolutionLv;
    skillLv = userChara.skillLv;
    attribute = master.attribute;
    rarity = master.rarity;
    friendlyLv = userChara.friendlyLv;
    friendlyExp = userChara.friendlyExp;
    friendlyExpNext = userChara.friendlyExpNext;
}

const MasterCharacterCardData* UnitIconStatus::GetMasterCharacterData() const {
    return MasterDataManager::GetMasterCharacterData(masterCharacterId);
}

Shared<UserCharacterCardData> UnitIconStatus::GetUserCharacterData() const {
    // An id of 0 or less gives null without asking the store.
    return userCharacterId > 0 ? UserDataManager::Get()->GetUserCharacterData(userCharacterId) : nullptr;
}

} // namespace Game
