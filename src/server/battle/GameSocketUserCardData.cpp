/*
 * Makes a unit of a battle deck from an id and a level, from an owned card or from an
 * EnemyCardList. The first two work out HP and attack from the master tables, while the third
 * brings its own numbers, which are taken as they are.
 */
#include "server/battle/GameSocketUserCardData.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/UserCharacterCardData.h"

namespace Game {

GameSocket::UserCardData::UserCardData(int master_id, int level) : unitMasterId(master_id), unitLv(level) {
    // GetStatus reads unitMasterId and unitLv, which the initialisers have set by now. An id
    // without a row gives a default status.
    const UnitStatus status = GetStatus();
    hp = status.hpMax;
    atk = status.atk;
}

GameSocket::UserCardData::UserCardData(const UserCharacterCardData& owned)
    : UserCardData(owned.unitMasterId, owned.unitLv()) {
    skillLv = owned.skillLv;
    friendlyLv = owned.friendlyLv;
}

GameSocket::UserCardData::UserCardData(const EnemyCardList& card)
    : unitMasterId(card.character_card_id), unitLv(card.character_level), skillLv(SkillLevelsOf(card)),
      hp(card.character_hp), atk(card.character_atk), friendlyLv(card.friendly_level) {}

UnitStatus GameSocket::UserCardData::GetStatus() const {
    auto* master = GetMasterCharacterData();
    return master ? master->GetUnitStatus(unitLv) : UnitStatus();
}

const MasterCharacterCardData* GameSocket::UserCardData::GetMasterCharacterData() const {
    return MasterDataManager::GetMasterCharacterData(unitMasterId);
}

} // namespace Game
