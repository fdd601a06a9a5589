/*
 * Gives skills one view of a single side: its units, its HP, and the states and walls on it. An
 * object holds nothing but the flag for the side, so it can be made on the spot and thrown away;
 * all data lives in BattleScene and SpecialCard. Units and StatesAt return lists of their own,
 * while Take and UseUp change the list of the battle itself.
 */
#include "battle/skills/SkillSide.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"

namespace Game {

using enum SkillBase::SKILL_ID;
using SpecialCardType = SpecialCard::SpecialCardType;

namespace {
Ref<HpInfo> HpOf(bool enemy) {
    auto scene = BattleScene::GetScene();
    if (!scene) return nullptr;
    return enemy ? scene->EnemyHp : scene->UserHp;
}
} // namespace

std::vector<Ref<DeckCharacter>> SkillSide::Units() const {
    auto units = BattleScene::GetCharacter(enemy);
    // Works on a copy, so the battle keeps its full list. An id of 0 marks an empty place, as in
    // Unit.
    std::erase_if(units, [](const auto& unit) { return !unit || unit->character_id == 0; });
    return units;
}

Ref<DeckCharacter> SkillSide::Unit(int pos) const {
    auto unit = BattleScene::Unit(pos, enemy);
    return unit && unit->character_id != 0 ? unit : nullptr;
}

int SkillSide::Life() const {
    auto hp = HpOf(enemy);
    return hp ? hp->GetCurrentLife() : 0;
}

int SkillSide::MaxLife() const {
    auto hp = HpOf(enemy);
    return hp ? hp->GetMaxLife() : 0;
}

void SkillSide::Damage(int damage, GameSocket::DamageAttribute attribute) const {
    if (auto scene = BattleScene::GetScene()) scene->SetDamage(damage, enemy, attribute);
}

void SkillSide::Heal(int life) const {
    // Healing is negative damage: Heal(300) sends -300.
    Damage(-life, GameSocket::DamageAttribute::CURE);
}

void SkillSide::Drain(int life) const {
    // Both sides get the same number; it isn't cut to the life that the other side has left.
    Other().Damage(life, GameSocket::DamageAttribute::DRAIN);
    Heal(life);
    SpecialObject::SetGaugeAnime(-life, enemy, nullptr, 2);
}

SkillBase::StateList SkillSide::StatesAt(int pos) const {
    auto states = BattleScene::GetSkillState(enemy);
    // A negative position means the whole side, so for position 2 the states at 2 and at -1 stay
    // and one at 0 is dropped.
    std::erase_if(states, [&](const State& state) { return state->pos >= 0 && state->pos != pos; });
    return states;
}

bool SkillSide::Has(std::function<bool(const SkillBase::SkillState&)> fits) const {
    return std::ranges::any_of(BattleScene::GetSkillState(enemy), [&](const State& state) { return fits(*state); });
}

bool SkillSide::Take(const State& state) const {
    return std::erase(BattleScene::GetSkillState(enemy), state) > 0;
}

bool SkillSide::UseUp(const State& state) const {
    // Take runs only when the count arrives at exactly 0: from 2 to 1 the state stays, from 1 to 0
    // it goes. A count that is already 0 becomes -1, and the state remains.
    return --state->count == 0 && Take(state);
}

void SkillSide::ShowAura(int pos, bool up) const {
    // These factors only choose the look. A second later the aura shows the unit's own.
    SpecialObject::SetAura(pos, up ? 2 : 1, up ? 1 : 0.5, enemy, true);
}

void SkillSide::ShowHealBlock() const {
    int uses = 0;
    bool isShown = false;
    for (auto& state : BattleScene::GetSkillState(enemy)) {
        const bool blocksHeals = state->skill_kind == ACTIVE_INVALIDHEAL;
        if (blocksHeals) uses += state->count;
        isShown |= blocksHeals || state->skill_kind == PASSIVE_INVALIDRELEASE;
    }
    // Called also when nothing is to be shown, which passes on isShown as false. Two heal blocks
    // with 2 and 1 uses give 3; PASSIVE_INVALIDRELEASE alone gives the sign with 0.
    SpecialObject::SetGaugeState(SpecialCardType::InvalidHeal, isShown, enemy, uses);
}

void SkillSide::AddWall(int pos, int hits) const {
    auto* states = SpecialCard::GetSpecialStateList(pos, enemy);
    if (!states) return;
    auto wall = std::ranges::find(*states, SpecialCardType::Wall, [](const auto& state) { return state->type; });
    // An existing wall takes the new hits, so 2 and 3 make one wall of 5. Only without one is a
    // wall appended, and insert returns a fresh iterator because the old one may no longer be
    // valid.
    if (wall == states->end()) {
        auto made = std::make_shared<SpecialCard::SpecialCardState>();
        made->type = SpecialCardType::Wall;
        wall = states->insert(wall, made);
    }
    (*wall)->count += hits;
    SpecialCard::AttackWall(pos, enemy, 1, nullptr, false);
    SpecialObject::SetStateIcon(pos, enemy);
}

} // namespace Game
