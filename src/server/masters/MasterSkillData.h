/*
 * Describes skills and the two tables that depend on their level. A skill row carries
 * skillEffectId and skillLevelUpId, ids of the same kind as those that key the effect and level-up
 * tables, where a level completes the key. Each list reply hands its rows to a MasterTable, which
 * indexes them as they are added. The wording of a skill is not stored here but fetched by skillId
 * when asked for.
 */
#pragma once
#include "engine/core/Geometry.h"
#include "server/api/ServerApiResponseBase.h"
#include "server/masters/MasterTable.h"

namespace Game {

struct MasterSkillDataResponse {
    int skill_id = 0;
    std::string skill_name;
    int skill_type = 0, skill_kind = 0, skill_activate_type = 0, skill_activate_color = 0;
    std::string skill_activate_card;
    int skill_level_max = 0, skill_effect_id = 0, skill_levelup_id = 0;
    FIELDS(NoBase, skill_id, skill_name, skill_type, skill_kind, skill_activate_type, skill_activate_color,
        skill_activate_card, skill_level_max, skill_effect_id, skill_levelup_id)
};
struct MasterSkillResponse : ServerApiResponseBase {
    int total = 0, count = 0;
    std::vector<MasterSkillDataResponse> master_skill_list;
    FIELDS(ServerApiResponseBase, total, count, master_skill_list)
};

struct MasterSkillData {
    int skillId = 0;
    std::string skillName;
    int skillType = 0; // 1: fired by a hand of cards
    int skillKind = 0; // what it does
    int skillActivateType = 0, skillActivateColor = 0;
    std::string skillActivateCard; // the hand
    int skillLevelMax = 0, skillEffectId = 0, skillLevelUpId = 0;
    FIELDS(NoBase, skillId, skillName, skillType, skillKind, skillActivateType, skillActivateColor, skillActivateCard,
        skillLevelMax, skillEffectId, skillLevelUpId)

    MasterSkillData() = default;
    // Filled by TakeFields, so a new member has to be added to the FIELDS lists of both the reply
    // and this struct, or be set by hand.
    explicit MasterSkillData(const MasterSkillDataResponse& reply);

    // The texts of the skill at a level, with their numbers in a colour; a transparent one leaves them as they are.
    std::string GetSkillEffectText(int skillLv, Color paramColor) const;
    std::string GetSkillConditionText(int skillLv, Color paramColor) const;
};
struct MasterSkillListData {
    MasterTable<MasterSkillData, &MasterSkillData::skillId> skillList;
};

// What a skill's effect amounts to at a level.
struct MasterSkillEffectList {
    // Rows of one effect share skill_effect_id and differ in skill_level, so neither number alone
    // identifies a row. This struct is both reply and row, which lets the table move it in without
    // a converting constructor.
    int skill_effect_id = 0, skill_level = 0, skill_effect_param1 = 0, skill_effect_param2 = 0;
    FIELDS(NoBase, skill_effect_id, skill_level, skill_effect_param1, skill_effect_param2)
};
struct MasterSkillEffectResponse : ServerApiResponseBase {
    int total = 0, count = 0;
    std::vector<MasterSkillEffectList> master_skill_effect_list;
    FIELDS(ServerApiResponseBase, total, count, master_skill_effect_list)
};
struct MasterSkillEffectListData {
    // Find takes the effect id first, then the level. They are packed into one 64-bit key with the
    // id in the upper half: id 3 at level 2 gives 3 * 4294967296 + 2 = 12884901890. Swapped
    // arguments still compile but look for another row.
    MasterTable<MasterSkillEffectList, &MasterSkillEffectList::skill_effect_id, &MasterSkillEffectList::skill_level>
        skillEffectList;
};

struct MasterSkillLevelUpDataResponse {
    int skill_levelup_id = 0, skill_level = 0, skill_levelup_denominator = 0;
    FIELDS(NoBase, skill_levelup_id, skill_level, skill_levelup_denominator)
};
struct MasterSkillLevelUpResponse : ServerApiResponseBase {
    int total = 0, count = 0;
    std::vector<MasterSkillLevelUpDataResponse> master_skill_levelup_list;
    FIELDS(ServerApiResponseBase, total, count, master_skill_levelup_list)
};

// The odds of raising a skill that stands at a level.
struct MasterSkillLevelUpData {
    int skillLevelUpId = 0, skillLevel = 0, skillLevelUpDenominator = 0;

    MasterSkillLevelUpData() = default;
    explicit MasterSkillLevelUpData(const MasterSkillLevelUpDataResponse& reply)
        : skillLevelUpId(reply.skill_levelup_id), skillLevel(reply.skill_level),
          skillLevelUpDenominator(reply.skill_levelup_denominator) {}
};
struct MasterSkillLevelUpListData {
    // Keyed like the effects, by id and then level; a level without a row gives a null pointer.
    MasterTable<MasterSkillLevelUpData, &MasterSkillLevelUpData::skillLevelUpId, &MasterSkillLevelUpData::skillLevel>
        skillLevelUpList;
};

} // namespace Game
