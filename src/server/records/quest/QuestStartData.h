/*
 * Holds what the server sends when a quest starts, in two layers. The Response structs use the
 * reply's snake_case names, and the other structs are what the game keeps, made from them by the
 * explicit constructors. Both layers nest alike: a start holds enemy decks, and a deck holds enemy
 * cards.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"

#include <array>

namespace Game {
// A declaration is enough here, as only a pointer is returned.
struct MasterCharacterCardData;

struct QuestEnemyCardDataResponse {
    int character_card_id = 0, character_level = 0, character_hp = 0, character_atk = 0;
    int skill1_level = 0, skill2_level = 0, skill3_level = 0, skill4_level = 0;
    FIELDS(NoBase, character_card_id, character_level, character_hp, character_atk, skill1_level, skill2_level,
        skill3_level, skill4_level)
};

struct QuestEnemyDeckDataResponse {
    int cpu_speed = 0, assist_hp = 0, assist_atk = 0, leader_id = 0;
    std::string quest_deck_name;
    int enemy_card_count = 0;
    std::vector<QuestEnemyCardDataResponse> enemy_card_list;
    FIELDS(NoBase, cpu_speed, assist_hp, assist_atk, leader_id, quest_deck_name, enemy_card_count, enemy_card_list)
};

struct QuestStartResponse : ServerApiResponseBase {
    int cost_item_type = 0, item_id = 0, item_num = 0, item_num_before = 0, enemy_deck_count = 0;
    std::vector<QuestEnemyDeckDataResponse> enemy_deck_list;
    FIELDS(ServerApiResponseBase, cost_item_type, item_id, item_num, item_num_before, enemy_deck_count, enemy_deck_list)
};

struct QuestEnemyCardData {
    int masterCharacterId = 0; // below 1: an empty slot
    int characterLevel = 0, characterHp = 0, characterAtk = 0;
    std::array<int, 4> skillLevel{};
    // masterCharacterId and skillLevel are left out: the reply calls the first character_card_id
    // and sends the levels as four separate numbers, so the constructor's initializer list sets
    // both.
    FIELDS(NoBase, characterLevel, characterHp, characterAtk)

    QuestEnemyCardData() = default;
    explicit QuestEnemyCardData(const QuestEnemyCardDataResponse& reply);

    const MasterCharacterCardData* GetMasterCharacterData() const;
};

// The computer's deck in one wave, or in a match.
struct QuestEnemyDeckData {
    int cpuSpeed = 0, assistHp = 0, assistAtk = 0;
    int leaderId = 0; // its slot, from 1
    std::string questDeckName;
    // The count arrives beside the list in the reply; it is not worked out from enemyCardList.
    int enemyCardCount = 0;
    std::vector<QuestEnemyCardData> enemyCardList;
    FIELDS(NoBase, cpuSpeed, assistHp, assistAtk, leaderId, questDeckName, enemyCardCount, enemyCardList)

    QuestEnemyDeckData() = default;
    explicit QuestEnemyDeckData(const QuestEnemyDeckDataResponse& reply);
};

struct QuestStartData {
    int costItemType = 0, itemId = 0, itemNum = 0, itemNumBefore = 0, enemyDeckCount = 0;
    std::vector<QuestEnemyDeckData> enemyDeckList; // one a wave
    FIELDS(NoBase, costItemType, itemId, itemNum, itemNumBefore, enemyDeckCount, enemyDeckList)

    QuestStartData() = default;
    explicit QuestStartData(const QuestStartResponse& reply);
};

} // namespace Game
