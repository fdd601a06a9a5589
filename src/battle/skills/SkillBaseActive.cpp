/*
 * Applies skills that leave a state behind, adding it to the list of the side it concerns.
 * AddState gets the caster's slot when a single unit is concerned, or -1 when the whole side is,
 * and the negated enemy flag turns a skill on the opponents. Auras, odds and other effects are
 * shown once the state is in. Protections go through Prolong, which lengthens a state that is
 * already there instead of adding a second one.
 */
#include "battle/rules/card/OddsSkill.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "battle/skills/SkillSide.h"
#include "server/masters/MasterSkillData.h"

namespace Game {

// ---- shared by many kinds: what their states do is up to the questions that read them

void SkillBase::ForUnit(SkillData& data, int pos, bool enemy) {
    AddState(data, pos, enemy);
}

void SkillBase::ForSide(SkillData& data, int pos, bool enemy) {
    AddState(data, -1, enemy);
}

void SkillBase::ForOthers(SkillData& data, int pos, bool enemy) {
    AddState(data, -1, !enemy);
}

// What was picked when the skill was fired comes along in val_param; the state keeps it in
// options, where later checks read it by index.
void SkillBase::ForSideWithChosen(SkillData& data, int pos, bool enemy) {
    if (auto state = AddState(data, -1, enemy)) state->options = data.val_param;
}

// ---- attacks

void SkillBase::ActiveAttackUp1(SkillData& data, int pos, bool enemy) {
    if (AddState(data, pos, enemy)) SkillSide(enemy).ShowAura(pos, true);
}

void SkillBase::ActiveAttackUp5(SkillData& data, int pos, bool enemy) {
    auto state = AddState(data, pos, enemy);
    if (!state) return;
    // Replaces the count that AddState gave, so one counted attack is all that the state lasts
    // for.
    state->count = 1;
    SkillSide(enemy).ShowAura(pos, true);
}

void SkillBase::ActiveAttackDown5(SkillData& data, int pos, bool enemy) {
    const SkillSide other(!enemy);
    if (!AddState(data, -1, !enemy)) return;
    for (auto& unit : other.Units()) other.ShowAura(unit->set_pos, false);
}

// The state sits at -1 and no longer tells who cast it, so StrikeBack reads the slot from options.
void SkillBase::ActiveCounter1(SkillData& data, int pos, bool enemy) {
    if (auto state = AddState(data, -1, enemy)) state->options = {pos}; // who strikes back
}

// ---- the odds of special cards

static void ShowOdds(SkillBase::SKILL_ID kind, bool enemy, bool up) {
    for (int type = 1; type <= OddsSkill::types; ++type)
        if (OddsSkill(kind).Concerns(type)) SpecialObject::SetProbabilityEffect(enemy, type, up, true);
}

void SkillBase::RaiseOdds(SkillData& data, int pos, bool enemy) {
    if (AddState(data, -1, enemy)) ShowOdds(data.skill_kind, enemy, true);
}

void SkillBase::LowerOdds(SkillData& data, int pos, bool enemy) {
    if (AddState(data, -1, !enemy)) ShowOdds(data.skill_kind, !enemy, false);
}

// ---- protection that lasts longer when it is cast again

namespace {
// `uses` names the column with the number of uses, as the kinds keep it in different ones. A match
// needs the same kind and position. With 2 uses left and 3 in the row, casting again gives 5;
// without a match the new state starts at 3.
void Prolong(const SkillBase::SkillData& data, int pos, bool enemy, int MasterSkillEffectList::* uses) {
    auto* row = SkillBase::EffectOf(data);
    if (!row) return;
    auto& states = BattleScene::GetSkillState(enemy);
    auto found = std::ranges::find_if(
        states, [&](const auto& state) { return state->skill_kind == data.skill_kind && state->pos == pos; });
    if (found != states.end())
        (*found)->count += row->*uses;
    else
        SkillBase::AddState(data, pos, enemy)->count = row->*uses;
}
constexpr auto first = &MasterSkillEffectList::skill_effect_param1;
constexpr auto second = &MasterSkillEffectList::skill_effect_param2;
} // namespace

void SkillBase::ActiveSpecialProtect(SkillData& data, int pos, bool enemy) {
    Prolong(data, pos, enemy, second);
}

void SkillBase::ActiveDamageProtect(SkillData& data, int pos, bool enemy) {
    Prolong(data, -1, enemy, second);
}

void SkillBase::PassiveAttackGuard(SkillData& data, int pos, bool enemy) {
    Prolong(data, -1, enemy, first);
}

void SkillBase::ActiveInvalidHeal(SkillData& data, int pos, bool enemy) {
    Prolong(data, -1, !enemy, first);
    SkillSide(!enemy).ShowHealBlock();
}

} // namespace Game
