/*
 * Builds the quest start records from the server's replies. Each constructor hands its record to
 * TakeFields, and an enemy card looks up its master record by id only when asked.
 */
#include "server/records/quest/QuestStartData.h"
#include "engine/data/TakeFields.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/UserCharacterCardData.h"

namespace Game {

// These two members are not in the record's FIELDS, so they are set here.
QuestEnemyCardData::QuestEnemyCardData(const QuestEnemyCardDataResponse& reply)
    : masterCharacterId(reply.character_card_id), skillLevel(SkillLevelsOf(reply)) {
    TakeFields(reply, *this);
}

const MasterCharacterCardData* QuestEnemyCardData::GetMasterCharacterData() const {
    return MasterDataManager::GetMasterCharacterData(masterCharacterId);
}

QuestEnemyDeckData::QuestEnemyDeckData(const QuestEnemyDeckDataResponse& reply) {
    TakeFields(reply, *this);
}

QuestStartData::QuestStartData(const QuestStartResponse& reply) {
    TakeFields(reply, *this);
}

} // namespace Game
