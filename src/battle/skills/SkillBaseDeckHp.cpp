/*
 * Works out the max HP of a deck from its units, the assist HP and the passive HP skills, which
 * Raised looks up in the master data.
 */
#include "battle/skills/SkillBase.h"
#include "server/battle/GameSocketUserCardData.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

namespace {
// What all skills of a kind in the deck add to its HP, each a part of the same.
int Raised(const UnitList& unit_list, SkillBase::SKILL_ID kind, int hp) {
    int added = 0;
    for (auto& unit : unit_list) {
        auto* master = unit ? unit->GetMasterCharacterData() : nullptr;
        for (size_t i = 0; master && i < master->skillId.size(); ++i) {
            auto* skill = MasterDataManager::GetSkillData(master->skillId[i]);
            if (!skill || SkillBase::SKILL_ID(skill->skillKind) != kind) continue;
            SkillBase::SkillData data;
            // skillLv is read with the index of skillId, so both must be in the same order.
            data.SkillIdSet(skill->skillId, unit->skillLv[i]);
            // Each skill is rounded down by itself: two rows of 15 on 1050 HP add 15 + 15 = 30,
            // not 31.
            if (auto* row = SkillBase::EffectOf(data)) added += row->skill_effect_param1 * hp / 1000;
        }
    }
    return added;
}
} // namespace

int SkillBase::CalcMaxHp(const UnitList& unit_list, int assist_hp) {
    int total = assist_hp, green = 0;
    for (auto& unit : unit_list) {
        auto* master = unit ? unit->GetMasterCharacterData() : nullptr;
        if (!master) continue;
        const int hp = unit->GetStatus().hpMax;
        total += hp;
        if (master->attribute == ATTRIBUTE::GREEN) green += hp;
    }
    // The order counts, as the second raise builds on the first: 1000 HP, 400 of them green, and
    // 100 per mille of each kind give 1040, then 1144.
    total += Raised(unit_list, SKILL_ID::PASSIVE_HPMAXUP2, green);
    return total + Raised(unit_list, SKILL_ID::PASSIVE_HPMAXUP1, total);
}

} // namespace Game
