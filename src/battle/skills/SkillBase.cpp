/*
 * Turns skill numbers from the master data into records, effects and states that a battle works
 * with. A record is filled by SkillIdSet first, since the later steps read the effect id and the
 * level it sets. AddState then asks EffectOf for the row of that level, EffectOf searches through
 * SkillSetLevel, and the row's numbers go into a state on one side. Apart from this path, the
 * table ties each kind to the functions that choose its values and apply it, and KindOf looks it
 * up.
 */
#include "battle/skills/SkillBase.h"
#include "battle/scene/BattleScene.h"
#include "framework/log/Log.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

using enum SkillBase::SKILL_ID;

// Each entry follows the members of Kind: apply, words, choose. Kinds may share a function, as
// ACTIVE_ATTACKUP7 does with ACTIVE_ATTACKUP5, so data.skill_kind is what still tells them apart
// there. Passive entries with a choose function spell out Words::none only because choose comes
// third. A kind without an entry has nothing to apply.
const std::map<SkillBase::SKILL_ID, SkillBase::Kind> SkillBase::skill_func_list{
    {ACTIVE_ATTACKUP1, {ActiveAttackUp1, Words::attackUp}},
    {ACTIVE_ATTACKUP2, {ActiveAttackUp2, Words::attackUp, PreActiveAttackUp2}},
    {ACTIVE_ATTACKUP3, {ActiveAttackUp1, Words::attackUp}},
    {ACTIVE_ATTACKUP5, {ActiveAttackUp5, Words::attackUp}},
    {ACTIVE_ATTACKUP7, {ActiveAttackUp5, Words::attackUp}},
    {ACTIVE_DAMAGE1, {ForUnit, Words::moreDamage}},
    {ACTIVE_DAMAGE3, {ForUnit, Words::moreDamage}},
    {ACTIVE_COUNTER1, {ActiveCounter1, Words::counter}},
    {ACTIVE_COUNTER2, {ActiveCounter1, Words::counter}},
    {ACTIVE_DOUBLEATTACK, {ForUnit, Words::doubleAttack}},
    {ACTIVE_PROBABILITYUP1, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYUP2, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYUP3, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYUP4, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYUP5, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYUP6, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYUP7, {RaiseOdds, Words::allOddsUp}},
    {ACTIVE_PROBABILITYADD1, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYADD2, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYADD3, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYADD4, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYADD5, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYADD6, {RaiseOdds, Words::oddsUp}},
    {ACTIVE_PROBABILITYDOWN1, {LowerOdds, Words::oddsDown}},
    {ACTIVE_PROBABILITYDOWN2, {LowerOdds, Words::oddsDown}},
    {ACTIVE_PROBABILITYDOWN3, {LowerOdds, Words::oddsDown}},
    {ACTIVE_PROBABILITYDOWN4, {LowerOdds, Words::oddsDown}},
    {ACTIVE_PROBABILITYDOWN5, {LowerOdds, Words::oddsDown}},
    {ACTIVE_PROBABILITYDOWN6, {LowerOdds, Words::oddsDown}},
    {ACTIVE_PROBABILITYDOWN7, {LowerOdds, Words::allOddsDown}},
    {ACTIVE_SPECIALINVALID, {ActiveSpecialProtect, Words::noSpecials}},
    {ACTIVE_PREVENT1, {ActiveSkillSeal1, Words::skillSeal, ChooseOther}},
    {ACTIVE_PREVENT2, {ActiveSkillSeal1, Words::skillSeal, PreActiveSkillSeal2}},
    {ACTIVE_HANDPREVENT1, {ActiveMagicSeal1, Words::placeSeal, PreActiveMagicSeal1}},
    {ACTIVE_HANDPREVENT2, {ActiveMagicSeal1, Words::placeSeal, PreActiveMagicSeal2}},
    {ACTIVE_HANDCHANGE1, {ActiveMagicChange1, Words::recolour, ChooseOwnCircles}},
    {ACTIVE_HANDCHANGE2, {ActiveMagicChange2, Words::recolour, PreActiveMagicChange2}},
    {ACTIVE_HANDCHANGE3, {ActiveMagicChange2, Words::recolour, PreActiveMagicChange3}},
    {ACTIVE_HEAL1, {ForSide, Words::heal}},
    {ACTIVE_HEAL2, {ForSide, Words::heal}},
    {ACTIVE_DRAIN1, {ForSide, Words::drain}},
    {ACTIVE_DRAIN2, {ActiveDrain2, Words::drain, PreActiveDrain2}},
    {ACTIVE_ATTACKDOWN1, {ActiveAttackDown1, Words::attackDown, ChooseOther}},
    {ACTIVE_ATTACKDOWN4, {ActiveAttackDown1, Words::attackDown, PreActiveAttackDown4}},
    {ACTIVE_DAMAGEDOWN, {ActiveDamageProtect, Words::lessDamage}},
    {ACTIVE_DAMAGELIMIT, {ActiveDamageProtect, Words::damageLimit}},
    {ACTIVE_DAMAGECUT, {ActiveDamageProtect, Words::lessAddedDamage}},
    {ACTIVE_CHARGEUP1, {ForSide, Words::charge}},
    {ACTIVE_CHARGEUP2, {ForSideWithChosen, Words::charge, PreActiveCharge2}},
    {ACTIVE_CHARGEUP3, {ForUnit, Words::attackUp}},
    {ACTIVE_ATTACKDOWN5, {ActiveAttackDown5, Words::attackDown}},
    {ACTIVE_DAMAGEDOWN2, {ActiveAttackDown5, Words::lessDamage}},
    {ACTIVE_HEAL3, {ForSide, Words::heal}},
    {ACTIVE_HANDCHANGE4, {ActiveHandChange4, Words::recolour, ChooseOwnCircles}},
    {ACTIVE_HANDCHANGE5, {ActiveHandChange5, Words::recolour, ChooseOtherCircles}},
    {ACTIVE_PREVENT3, {ActivePrevent3, Words::skillSeal}},
    {ACTIVE_ADDDAMAGE2, {ForSide, Words::moreDamage}},
    {ACTIVE_ATTACKUP8, {ForSide, Words::attackUp}},
    {ACTIVE_INVALIDHEAL, {ActiveInvalidHeal, Words::healBlock}},
    {ACTIVE_ADDDAMAGE4, {ForSide, Words::moreDamage}},
    {ACTIVE_COMBODOWN, {ForOthers, Words::lessDamage}},
    {ACTIVE_REVERSEWALL, {ActiveReverseWall, Words::wallBack, PreActiveReverseWall}},
    {PASSIVE_ATTACKUP1, {PassiveAttackUp1}},
    {PASSIVE_ATTACKUP2, {LeaderAttackUp}},
    {PASSIVE_ADDDAMAGE, {ForSide}},
    {PASSIVE_PROBABILITYUP1, {RaiseOdds}},
    {PASSIVE_PROBABILITYUP2, {RaiseOdds}},
    {PASSIVE_PROBABILITYUP3, {RaiseOdds}},
    {PASSIVE_PROBABILITYUP4, {RaiseOdds}},
    {PASSIVE_PROBABILITYUP5, {RaiseOdds}},
    {PASSIVE_PROBABILITYUP6, {RaiseOdds}},
    {PASSIVE_PROBABILITYUP7, {RaiseOdds}},
    {PASSIVE_PROBABILITYDOWN1, {LowerOdds}},
    {PASSIVE_PROBABILITYDOWN2, {LowerOdds}},
    {PASSIVE_PROBABILITYDOWN3, {LowerOdds}},
    {PASSIVE_PROBABILITYDOWN4, {LowerOdds}},
    {PASSIVE_PROBABILITYDOWN5, {LowerOdds}},
    {PASSIVE_PROBABILITYDOWN6, {LowerOdds}},
    {PASSIVE_PROBABILITYDOWN7, {LowerOdds}},
    {PASSIVE_SPECIALUP1, {ForSide}},
    {PASSIVE_SPECIALUP2, {ForSide}},
    {PASSIVE_PREVENT1, {ActiveSkillSeal1, Words::none, ChooseOthers}},
    {PASSIVE_PREVENT2, {ForSideWithChosen, Words::none, ChooseOthers}},
    {PASSIVE_HANDPREVENT1, {ActiveMagicSeal1, Words::none, ChooseOther}},
    {PASSIVE_HANDPREVENT2, {ForSideWithChosen, Words::none, ChooseOther}},
    {PASSIVE_HEAL1, {PassiveHeal1}},
    {PASSIVE_HEAL2, {ForSide}},
    {PASSIVE_HPMAXUP1, {ForSide}},
    {PASSIVE_HPMAXUP2, {ForSide}},
    {PASSIVE_DRAIN1, {ForSide}},
    {PASSIVE_DRAIN2, {ForSide}},
    {PASSIVE_HEAL3, {ForSide}},
    {PASSIVE_ATTACKDOWN, {ForOthers}},
    {PASSIVE_DAMAGEDOWN, {ForSide}},
    {PASSIVE_CHARGEUP, {ForSide}},
    {PASSIVE_DECKSPECIAL, {PassiveDeckSpecial, Words::none, PrePassiveDeckSpecial}},
    {PASSIVE_RANDOMWALL, {ForSideWithChosen, Words::none, ChooseOthers}},
    {PASSIVE_HEAL4, {ForSide}},
    {PASSIVE_ATTACKUP3, {ForSide}},
    {PASSIVE_ADDDAMAGE2, {ForSide}},
    {PASSIVE_ATTACKGUARD, {PassiveAttackGuard}},
    {PASSIVE_ATTACKDOWN2, {ForOthers}},
    {PASSIVE_DAMAGEDOWN2, {ForOthers}},
    {PASSIVE_ADDDAMAGE4, {ForSide}},
    {PASSIVE_COMBODOWN, {ForOthers}},
    {PASSIVE_INVALIDRELEASE, {PassiveInvalidRelease}},
    {LEADER_ATTACKUP1, {LeaderAttackUp}},
    {LEADER_ATTACKUP2, {LeaderAttackUp}},
    {LEADER_ATTACKUP3, {LeaderAttackUp}},
    {LEADER_ATTACKUP4, {LeaderAttackUp}},
    {LEADER_ATTACKUP5, {LeaderAttackUp}},
};

// Never fails: an id outside the table gets a Kind whose two pointers are null. Known kinds can
// lack choose as well, as ACTIVE_HEAL1 does, so a caller tests a pointer before calling through
// it.
const SkillBase::Kind& SkillBase::KindOf(SKILL_ID id) {
    // Static, because a reference to it is returned and has to outlive the call.
    static const Kind unknown;
    const auto found = skill_func_list.find(id);
    return found == skill_func_list.end() ? unknown : found->second;
}

// For an unknown id the record keeps all it held before, even the data of an earlier skill. For a
// known one skill_up, skill_suit and val_param are still left alone.
void SkillBase::SkillData::SkillIdSet(int id, int level) {
    auto* master = MasterDataManager::GetSkillData(id);
    if (!master) return Kesh::Log::Warning("There is no skill {0}", id);
    skill_id = master->skillId;
    skill_name = master->skillName;
    skill_type = master->skillType;
    // The cast accepts any number. One that is not in the table shows up later, when KindOf gives
    // the empty kind.
    skill_kind = SKILL_ID(master->skillKind);
    skill_activate_type = master->skillActivateType;
    skill_activate_color = master->skillActivateColor;
    skill_activate_card = master->skillActivateCard;
    skill_level_max = master->skillLevelMax;
    skill_effect_id = master->skillEffectId;
    skill_levelup_id = master->skillLevelUpId;
    // The cap needs skill_level_max from the new row, so it comes after it: level 10 with a
    // maximum of 5 becomes 5. Low levels are not raised.
    skill_level = std::min(level, skill_level_max); // opponents have one level for all of their skills
    // Uses the type, colour and card set above. Any other type gets an empty list, which also
    // clears the hands of an earlier skill.
    skill_hand = skill_type == 1 ? HandsOf(skill_activate_color, skill_activate_card) : std::vector<std::string>{};
}

// Relies on the rows of one effect standing in rising order of level. With rows for 1, 3 and 5 and
// a skill at level 4, the plain search ends with row 3 and the search with skill_up returns row 5.
const MasterSkillEffectList* SkillBase::SkillSetLevel(const SkillData& data) {
    const MasterSkillEffectList* reached = nullptr;
    // Taken by reference, since the address of a row is returned. It points into the master data
    // and holds only as long as that list is not changed.
    for (auto& row : MasterDataManager::Get()->masterSkillEffectData->skillEffectList) {
        if (row.skill_effect_id != data.skill_effect_id) continue;
        // Does not stop at the first match: a later row that still fits replaces it. With skill_up
        // this is never set, so the end of the loop then means null.
        if (!data.skill_up && row.skill_level <= data.skill_level) reached = &row;
        if (data.skill_up && row.skill_level > data.skill_level) return &row;
    }
    return reached;
}

const MasterSkillEffectList* SkillBase::EffectOf(const SkillData& data) {
    auto* row = SkillSetLevel(data);
    // A full gauge at the highest level finds no row above it. With a last row of 5 and a skill at
    // level 5, the first search gives null and the second, without skill_up, gives row 5.
    if (!row && data.skill_up) {
        // The record is const and belongs to the caller, so skill_up is cleared on a copy.
        auto plain = data;
        plain.skill_up = false;
        row = SkillSetLevel(plain);
    }
    if (!row) Kesh::Log::Warning("Skill {0} has no effect at level {1}", data.skill_id, data.skill_level);
    return row;
}

// The effect is looked up before anything is made, so a skill without one leaves no state behind.
Shared<SkillBase::SkillState> SkillBase::AddState(const SkillData& data, int pos, bool enemy) {
    auto* row = EffectOf(data);
    if (!row) return nullptr;
    auto state = std::make_shared<SkillState>();
    // Both fields take the kind. The skill_id of a state is thus not the skill_id of the record,
    // which is the number in the master data.
    state->skill_id = state->skill_kind = data.skill_kind;
    state->skill_type = data.skill_type;
    state->skill_activate_type = data.skill_activate_type;
    state->skill_activate_color = data.skill_activate_color;
    state->pos = pos;
    state->param0 = row->skill_effect_param1;
    // The second parameter is stored twice: a value of 3 gives param1 3 and count 3, and counting
    // uses down in count leaves param1 as it was.
    state->param1 = state->count = row->skill_effect_param2;
    // Appending keeps the oldest state first. The caller gets a pointer to the same state, so
    // options it fills in afterwards count on the side too.
    return BattleScene::GetSkillState(enemy).emplace_back(state);
}

} // namespace Game
