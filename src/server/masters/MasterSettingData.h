#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/records/units/SkillLevelUpItemSetting.h"

namespace Game {

struct MasterSettingResponse : ServerApiResponseBase {
    int ap_recovery_amount = 0, user_battle_cost = 0, user_battle_point_base = 0, charge_ap_recovery = 0;
    std::string charge_extend_character, item_cure_ap_list, item_skill_levelup_list;
    int composition_cost_base = 0, assist_hp_rate = 0, assist_atk_rate = 0, combination_skill_flag = 0;
    int stone_purchase_flag = 0, stone_free_use_priority = 0;
    FIELDS(ServerApiResponseBase, ap_recovery_amount, user_battle_cost, user_battle_point_base, charge_ap_recovery,
        charge_extend_character, item_cure_ap_list, item_skill_levelup_list, composition_cost_base, assist_hp_rate,
        assist_atk_rate, combination_skill_flag, stone_purchase_flag, stone_free_use_priority)
};

// An item that gives AP back.
struct CureApItemSetting {
    int itemId = 0;
    int cureApValue = 0; // per mille of the most AP that the player can have

    static std::vector<CureApItemSetting> ListFromJson(std::string_view jsonText); // {"id": value, ...}
};

struct MasterSettingData {
    int apRecoveryAmount = 0; // seconds for a point of AP
    int userBattleCost = 0;   // AP for a match
    int userBattlePointBase = 0;
    int chargeApRecovery = 0; // stones that fill the AP
    int chargeExtendCharacterBoxMax = 0, chargeExtendCharacterBoxCost = 0;
    std::vector<CureApItemSetting> itemCureApList;
    std::vector<SkillLevelUpItemSetting> itemSkillLevelUpList;
    int compositionCostBase = 0;             // gold for training, times level and materials
    int assistHpRate = 0, assistAtkRate = 0; // per mille
    int combinationSkillFlag = 0;            // above 0: effects raise the damage of combinations too
    int stonePurchaseFlag = 0;               // 1: stones can be bought
    int stoneFreeUsePriority = 0;            // 1: free ones are spent first
    FIELDS(NoBase, apRecoveryAmount, userBattleCost, userBattlePointBase, chargeApRecovery, compositionCostBase,
        assistHpRate, assistAtkRate, combinationSkillFlag, stonePurchaseFlag, stoneFreeUsePriority)

    MasterSettingData() = default;
    explicit MasterSettingData(const MasterSettingResponse& reply);
};

} // namespace Game
