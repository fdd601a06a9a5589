/*
 * Applies passive and leader skills, mostly as states for a side, along with their auras. Special
 * cards in the first hand take two steps: PrePassiveDeckSpecial draws the slots, and
 * PassiveDeckSpecial stores them in a state that SkillSpChargeUpCheck deals out.
 */
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "battle/skills/SkillSide.h"
#include "engine/time/Random.h"
#include "server/masters/MasterSkillData.h"

namespace Game {

void SkillBase::PassiveAttackUp1(SkillData& data, int pos, bool enemy) {
    const SkillSide side(enemy);
    if (!AddState(data, -1, enemy)) return;
    for (auto& unit : side.Units()) side.ShowAura(unit->set_pos, true);
}

void SkillBase::LeaderAttackUp(SkillData& data, int pos, bool enemy) {
    const SkillSide side(enemy);
    // One state for each unit of the colour instead of one at -1. The colour is tested first, so
    // the others get none.
    for (auto& unit : side.Units())
        if (int(unit->spec->attribute) == data.skill_activate_color && AddState(data, unit->set_pos, enemy))
            side.ShowAura(unit->set_pos, true);
}

void SkillBase::PassiveHeal1(SkillData& data, int pos, bool enemy) {
    if (auto state = AddState(data, -1, enemy)) state->count = hitsToHeal;
}

void SkillBase::PassiveInvalidRelease(SkillData& data, int pos, bool enemy) {
    AddState(data, -1, !enemy);
    SkillSide(!enemy).ShowHealBlock();
}

// ---- special cards in the first hand: the kind of card, and how many

void SkillBase::PrePassiveDeckSpecial(SkillData& data, int pos, bool enemy) {
    auto* row = EffectOf(data);
    auto scene = BattleScene::GetScene();
    if (!row || !scene) return;
    auto& slots = scene->deck_special_list; // the other units of the battle take theirs from it, too
    // Ends early when the slots run out. A drawn slot is erased, so no two cards land on it.
    for (int count = row->skill_effect_param2; count > 0 && !slots.empty(); --count) {
        const auto chosen = slots.begin() + Random::Range(0, int(slots.size()));
        data.val_param.insert(data.val_param.end(), {*chosen, row->skill_effect_param1});
        slots.erase(chosen);
    }
}

void SkillBase::PassiveDeckSpecial(SkillData& data, int pos, bool enemy) {
    auto state = AddState(data, -1, enemy);
    if (!state) return;
    state->options = data.val_param;
    // Two values make one card, so a count of 3 with 4 values leaves 1 that found no slot.
    state->count -= int(data.val_param.size() / 2);
    if (state->count > 0) SpecialObject::SetProbabilityEffect(enemy, state->param0, true, true);
}

} // namespace Game
