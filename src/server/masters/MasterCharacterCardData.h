/*
 * Describes the kinds of unit: the row that the server sends, the form that the game keeps and the
 * table that finds one by its id. The constructor renames and regroups a reply row, so
 * character_region becomes attribute and the four skill ids become one array. A kept row holds no
 * current level or experience; callers pass these in, and the methods work out HP, attack, level
 * or progress from them.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/masters/MasterTable.h"
#include "server/records/units/UnitStatus.h"

#include <array>

namespace Game {

// The numbers are the server's, as replies are read straight into these types: N is 1 and UR is 5.
// A new value in the middle would shift those behind it.
enum class RARITY : int { NONE, N, R, SR, SSR, UR };
enum class UNIT_TYPE : int { NONE, NORMAL_UNIT, MATERIAL_UNIT, ALBUM_UNIT };
enum class ATTRIBUTE : int { NONE, RED, BLUE, YELLOW, GREEN, PURPLE, BLACK, WHITE };

struct MasterCharacterCardResponse {
    int character_card_id = 0, character_personal_id = 0, image_id = 0, voice_id = 0;
    RARITY character_rarity{};
    int character_evolution = 0;
    UNIT_TYPE character_category{};
    ATTRIBUTE character_region{};
    int character_album_no = 0;
    std::string character_name, character_name_short;
    int character_deck_cost = 0, character_hp_init = 0, character_hp_max = 0, character_atk_init = 0;
    int character_atk_max = 0, skill_id_leader = 0, skill_id1 = 0, skill_id2 = 0, skill_id3 = 0, skill_id4 = 0;
    int character_skillup_rate1 = 0, character_skillup_rate2 = 0, character_card_id_evolution = 0;
    int evolution_item_id = 0, sell_gold = 0;
    std::string character_voice, illustrator_name, illustrator_url;
    int character_level_max = 0, composition_experience = 0, base_sell_gold = 0, base_cost_gold_skill = 0;
    int base_cost_evolution = 0;
    FIELDS(NoBase, character_card_id, character_personal_id, image_id, voice_id, character_rarity, character_evolution,
        character_category, character_region, character_album_no, character_name, character_name_short,
        character_deck_cost, character_hp_init, character_hp_max, character_atk_init, character_atk_max,
        skill_id_leader, skill_id1, skill_id2, skill_id3, skill_id4, character_skillup_rate1, character_skillup_rate2,
        character_card_id_evolution, evolution_item_id, sell_gold, character_voice, illustrator_name, illustrator_url,
        character_level_max, composition_experience, base_sell_gold, base_cost_gold_skill, base_cost_evolution)
};
struct MasterCharacterCardListResponse : ServerApiResponseBase {
    // The presence of count is what makes FetchTable load this table in pages.
    int total = 0, count = 0; // rows in the whole table and in this page
    std::vector<MasterCharacterCardResponse> master_character_card_list;
    FIELDS(ServerApiResponseBase, total, count, master_character_card_list)
};

// One kind of unit.
struct MasterCharacterCardData {
    int unitMasterId = 0;
    int unitPersonalId = 0; // the character, whatever its rarity and evolution
    int imageId = 0, voiceId = 0;
    RARITY rarity{};
    int evolutionLv = 0;
    UNIT_TYPE unitType{};
    ATTRIBUTE attribute{};
    int albumId = 0; // below 1: not in the album
    std::string unitName, unitNameShort;
    // The Min values hold at level 1 and the Max values at maxLv.
    int cost = 0, hpMin = 0, hpMax = 0, atkMin = 0, atkMax = 0, leaderSkillId = 0;
    std::array<int, 4> skillId{};
    int skillUpRate1 = 0, skillUpRate2 = 0; // per mille
    int nextEvolutionId = 0;                // the kind that it evolves into; below 1: none
    int evolutionItemTableId = 0;
    int sellMoney = 0; // a fixed price; 0: the base price times the level
    std::string voiceActorName, illustratorName, illustratorUrl;
    int maxLv = 0, compositionExp = 0, baseSellMoney = 0, baseSkillTrainingMoney = 0, evolutionMoney = 0;

    MasterCharacterCardData() = default;
    explicit MasterCharacterCardData(MasterCharacterCardResponse&& reply);

    // Expects a level from 1 to maxLv; outside this range the values run on along the same line.
    UnitStatus GetUnitStatus(int unitLv) const;
    int GetUnitLv(int unitExp) const { return GetUnitLv(unitExp, maxLv); }
    // For a cap other than the unit's own maxLv.
    static int GetUnitLv(int unitExp, int maxLv);
    // Levels outside the table count as its first or last one.
    static int GetNeedExpFromUnitLv(int unitLv); // at which the level begins
    // This is 1 when the unit can't rise any further.
    float GetExperienceRatio(int unitExp) const; // of the way from there to the next level
    // The base price comes back as it is, not yet multiplied by the level.
    int GetUnitSellBaseMoney() const { return sellMoney != 0 ? sellMoney : baseSellMoney; }
    static int GetUnitSellMoney(int unitSpecId);
};

struct MasterCharacterCardListData {
    MasterTable<MasterCharacterCardData, &MasterCharacterCardData::unitMasterId> cardList;
};

} // namespace Game
