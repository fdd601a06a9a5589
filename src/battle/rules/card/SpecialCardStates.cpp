#include "battle/rules/card/SpecialCard.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"

namespace Game {
using Type = SpecialCard::SpecialCardType;
using State = SpecialCard::SpecialCardState;
using DamageAttribute = GameSocket::DamageAttribute;

// A state leaves its list while others of that list still act, so all loops here run over a copy.
static SpecialCard::StateList StatesOf(int pos, bool enemy) {
    const auto* states = SpecialCard::GetSpecialStateList(pos, enemy);
    return states ? *states : SpecialCard::StateList();
}

// Counts down. True when that was the last time.
static bool IsSpent(State& state) {
    return state.count > 0 && --state.count == 0;
}

static void Damage(int damage, bool enemy, DamageAttribute attribute) {
    if (const auto scene = BattleScene::GetScene()) scene->SetDamage(damage, enemy, attribute);
}

static void Hit(int damage, bool enemy, DamageAttribute attribute) {
    SpecialObject::SetEffectAttack(damage, enemy);
    Damage(damage, enemy, attribute);
}

// ---- a card was placed: bombs come nearer to their end, and poison works
static void Explode(int pos, int damage, bool enemy) {
    SpecialCard::BombSet(pos, !enemy, 3, {holdsAll, [=] { Hit(damage, enemy, DamageAttribute::BOMB); }});
}

void SpecialCard::SpecialStateMoveCheck(Ref<DeckCharacter> character) {
    const bool enemy = character->set_enemy;
    int poison = 0;
    for (int pos = 0; pos < places; ++pos)
        for (auto& state : StatesOf(pos, enemy))
            if (state->type == Type::Poison) {
                state->invoke = true;
                poison += state->effect;
            } else if (state->type == Type::Bomb && IsSpent(*state)) {
                state->invoke = state->remove = true;
                Explode(pos, state->effect, enemy);
            }
    if (poison <= 0) return;
    SpecialObject::SetGaugeState(Type::Poison, true, enemy, 0);
    SpecialObject::SetGaugeAnime(poison, enemy, nullptr, 1);
    Damage(poison, enemy, DamageAttribute::POISON); // all of it at once
}

// ---- a circle is complete: what lies on its unit acts, and the traps of the whole side count down
static void React(State& state, int pos, bool attacks, bool enemy) {
    const bool isTrap = state.type == Type::Trap;
    if (state.type == Type::Bomb || state.type == Type::Poison || !(attacks || isTrap)) return;
    if (IsSpent(state)) state.remove = true;
    if (attacks) state.invoke = true;
    if (state.type == Type::Wall) SpecialCard::AttackWall(pos, enemy, state.remove ? 3 : 2, nullptr, true);
    if (!isTrap) return;
    if (attacks) {
        state.remove = true;
        Hit(state.effect, enemy, DamageAttribute::TRAP);
        SpecialCard::AttackTrap(pos, enemy, 2, nullptr);
    } else if (state.remove) {
        SpecialCard::AttackTrap(pos, enemy, 3, nullptr); // nobody has stepped into it
    }
}

void SpecialCard::SpecialStateAttackCheck(int pos, bool enemy) {
    for (int place = 0; place < places; ++place)
        for (auto& state : StatesOf(place, enemy)) React(*state, place, place == pos, enemy);
}

// ---- a card in a complete circle frees its whole side
static bool Holds(const SpecialCard::ParamList* cards, Type type) {
    return cards && std::ranges::any_of(*cards, [=](auto& card) { return card->type == type; });
}

void SpecialCard::SpecialStateReleaseCheck(int pos, bool enemy) {
    if (!Holds(GetSpecialParamList(pos, enemy), Type::Release)) return;
    bool wasPoisoned = false;
    for (int place = 0; place < places; ++place) {
        auto* states = GetSpecialStateList(place, enemy);
        if (!states) continue;
        for (auto& state : std::exchange(*states, {})) {
            if (state->type == Type::Bomb) BombSet(place, !enemy, 4, nullptr);
            if (state->type == Type::Wall) AttackWall(place, enemy, 3, nullptr, true);
            if (state->type == Type::Trap) AttackTrap(place, enemy, 3, nullptr);
            wasPoisoned |= state->type == Type::Poison;
        }
    }
    if (wasPoisoned) SpecialObject::SetGaugeState(Type::Poison, false, enemy, 0);
    SpecialObject::RenewAuras(); // now: from its attack on, the unit keeps its aura for a while
    AttackRefresh(pos, enemy, 1, nullptr);
    SpecialObject::SetPurifyEffect(enemy, true);
}

// ---- the other cards of a complete circle act on the unit opposite
static std::vector<SpecialCard::SpecialCardParam> Tally(const SpecialCard::ParamList* cards) {
    std::vector<SpecialCard::SpecialCardParam> tally; // in the order in which the types come
    if (!cards) return tally;
    for (auto& card : *cards) {
        auto found = std::ranges::find(tally, card->type, &SpecialCard::SpecialCardParam::type);
        if (found == tally.end()) found = tally.insert(found, {card->type});
        ++found->count;
    }
    return tally;
}

// A skill that protects the position loses a use at each attack, and only its last one stops the cards.
static bool IsProtected(int pos, bool enemy) {
    auto& states = BattleScene::GetSkillState(enemy);
    for (auto& state : SkillBase::StateList(states))
        if (state->pos == pos && state->skill_kind == SkillBase::SKILL_ID::ACTIVE_SPECIALINVALID &&
            --state->count == 0) {
            std::erase(states, state);
            return true;
        }
    return false;
}

// The other side may have freed itself while the cut-in was to be seen.
static bool IsPoisoned(bool enemy) {
    for (int pos = 0; pos < SpecialCard::places; ++pos)
        if (std::ranges::any_of(StatesOf(pos, enemy), [](auto& state) { return state->type == Type::Poison; }))
            return true;
    return false;
}

// By the number of cards.
static constexpr int bombDamage[] = {0, 320, 700, 1600, 1600};
static constexpr int poisonDamage[] = {0, 5, 15, 30, 30};
static constexpr int wallHits[] = {0, 1, 3, 5, 5};
static constexpr int trapDamage[] = {0, 240, 600, 1300, 1300};

// The cards of one type in a circle. They strengthen what lies on the position already; only weakened attacks add up
// one by one.
static void Act(Type type, int cards, int pos, bool enemy, SpecialCard::StateList& targets) {
    const auto found = std::ranges::find(targets, type, [](auto& state) { return state->type; });
    const bool isNew = type == Type::AttackDown || found == targets.end();
    auto& state = isNew ? *targets.emplace_back(std::make_shared<State>(type)) : **found;
    Action<> shown; // when the cut-in is over
    switch (type) {
    case Type::Bomb:
        if (isNew) {
            state.count = 10;
            SpecialCard::BombSet(pos, enemy, 1, {holdsAll, [=] { SpecialCard::BombSet(pos, enemy, 2, nullptr); }});
        }
        state.effect += int(float(bombDamage[cards]) * SkillBase::SpecialBombEffectCheck(pos, enemy));
        break;
    case Type::Poison:
        state.effect += int(float(poisonDamage[cards]) * SkillBase::SpecialPoisonEffectCheck(pos, enemy));
        shown = {holdsAll, [=] {
                     if (IsPoisoned(!enemy)) SpecialObject::SetGaugeState(Type::Poison, true, !enemy, 0);
                 }};
        break;
    case Type::Wall:
        state.count += wallHits[cards];
        SpecialCard::AttackWall(pos, !enemy, 1, nullptr, true);
        break;
    case Type::Trap:
        if (isNew) state.count = 3;
        state.effect += trapDamage[cards];
        SpecialCard::AttackTrap(pos, !enemy, 1, nullptr);
        break;
    default: // weakened attacks
        state.count = 3;
        state.effect = cards;
        SpecialObject::SetAura(pos, 1.0, 0.5, !enemy, true);
    }
    SpecialCard::SpecialCardAnim(type, enemy, shown);
}

void SpecialCard::SpecialAttackCheck(int pos, bool enemy) {
    if (IsProtected(pos, !enemy)) return;
    auto* targets = GetSpecialStateList(pos, !enemy);
    for (auto& [type, count] : Tally(GetSpecialParamList(pos, enemy))) {
        if (type == Type::AttackUp)
            SpecialCardAnim(type, enemy, nullptr); // the attack has it already
        else if (targets && type >= Type::Bomb && type <= Type::AttackDown)
            Act(type, std::min(count, 4), pos, enemy, *targets);
    }
    SpecialObject::SetStateIcon(pos, !enemy);
}

// ---- what is spent goes
void SpecialCard::SpecialStateRemoveCheck(bool enemy) {
    for (int pos = 0; pos < places; ++pos)
        if (auto* states = GetSpecialStateList(pos, enemy)) {
            std::erase_if(*states, [](auto& state) { return state->remove; });
            SpecialObject::SetStateIcon(pos, enemy);
        }
}

} // namespace Game
