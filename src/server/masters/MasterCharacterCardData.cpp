/*
 * Turns a reply row into a kind of unit and computes what depends on a level or on experience. HP
 * and attack lie on a straight line between their values at level 1 and at maxLv. Levels come from
 * one experience table shared by the kinds of unit, where entry 0 belongs to level 1; the cap is
 * what differs.
 */
#include "server/masters/MasterCharacterCardData.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/units/TrainingConst.h"

#include <algorithm>

namespace Game {

namespace {
constexpr auto& levels = TrainingConst::_unitLvExpTable;

// In single precision, which may end one below the most; the other player counts the same.
int ValueAt(int least, int most, int unitLv, int maxLv) {
    // A unit with a single level has no line to follow, and the division below would be by zero.
    if (maxLv - 1 < 1) return most;
    const float step = float(most - least) / float(maxLv - 1);
    // From 100 to 200 over 11 levels the step is 10, so level 6 gives 150. The cast cuts off
    // fractions.
    return int(float(least) + float(unitLv - 1) * step);
}
} // namespace

// The strings are moved out, so the reply must not be read afterwards.
MasterCharacterCardData::MasterCharacterCardData(MasterCharacterCardResponse&& reply)
    : unitMasterId(reply.character_card_id), unitPersonalId(reply.character_personal_id), imageId(reply.image_id),
      voiceId(reply.voice_id), rarity(reply.character_rarity), evolutionLv(reply.character_evolution),
      unitType(reply.character_category), attribute(reply.character_region), albumId(reply.character_album_no),
      unitName(std::move(reply.character_name)), unitNameShort(std::move(reply.character_name_short)),
      cost(reply.character_deck_cost), hpMin(reply.character_hp_init), hpMax(reply.character_hp_max),
      atkMin(reply.character_atk_init), atkMax(reply.character_atk_max), leaderSkillId(reply.skill_id_leader),
      skillId{reply.skill_id1, reply.skill_id2, reply.skill_id3, reply.skill_id4},
      skillUpRate1(reply.character_skillup_rate1), skillUpRate2(reply.character_skillup_rate2),
      nextEvolutionId(reply.character_card_id_evolution), evolutionItemTableId(reply.evolution_item_id),
      sellMoney(reply.sell_gold), voiceActorName(std::move(reply.character_voice)),
      illustratorName(std::move(reply.illustrator_name)), illustratorUrl(std::move(reply.illustrator_url)),
      maxLv(reply.character_level_max), compositionExp(reply.composition_experience),
      baseSellMoney(reply.base_sell_gold), baseSkillTrainingMoney(reply.base_cost_gold_skill),
      evolutionMoney(reply.base_cost_evolution) {}

UnitStatus MasterCharacterCardData::GetUnitStatus(int unitLv) const {
    return {.unitSpecId = unitMasterId,
        .lv = unitLv,
        .hpMax = ValueAt(hpMin, hpMax, unitLv, maxLv),
        .atk = ValueAt(atkMin, atkMax, unitLv, maxLv)};
}

int MasterCharacterCardData::GetUnitLv(int unitExp, int maxLv) {
    // Counts the entries that unitExp has reached, an equal one included, which needs an ascending
    // table. With entries 0, 10 and 30, an experience of 10 gives level 2.
    const auto reached = int(std::ranges::upper_bound(levels, unitExp) - levels.begin());
    return std::min(reached, maxLv);
}

int MasterCharacterCardData::GetNeedExpFromUnitLv(int unitLv) {
    return levels[size_t(std::clamp(unitLv, 1, int(levels.size()))) - 1];
}

float MasterCharacterCardData::GetExperienceRatio(int unitExp) const {
    // Past the last entry lv + 1 is clamped back, so end equals begin and the ratio is 1 instead
    // of a division by zero. Between 10 and 30, an experience of 15 gives 0.25.
    const int lv = GetUnitLv(unitExp), begin = GetNeedExpFromUnitLv(lv), end = GetNeedExpFromUnitLv(lv + 1);
    return lv < maxLv && end > begin ? float(unitExp - begin) / float(end - begin) : 1;
}

int MasterCharacterCardData::GetUnitSellMoney(int unitSpecId) {
    auto* unit = MasterDataManager::GetMasterCharacterData(unitSpecId);
    return unit ? unit->GetUnitSellBaseMoney() : 0;
}

} // namespace Game
