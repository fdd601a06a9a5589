/*
 * Answers questions about the special cards from the lists that each unit carries. The list
 * getters hand out pointers into the unit, not copies, so changes through them are lasting and the
 * pointers must not outlive the unit. The attack factor is built in two layers: what lasts on the
 * unit, then the cards in its circle.
 */
#include "battle/rules/card/SpecialCard.h"
#include "battle/scene/BattleScene.h"

namespace Game {

auto SpecialCard::GetSpecialParamList(int pos, bool enemy) -> ParamList* {
    const auto unit = BattleScene::Unit(pos, enemy);
    return unit ? &unit->specialParamList : nullptr;
}

auto SpecialCard::GetSpecialStateList(int pos, bool enemy) -> StateList* {
    const auto unit = BattleScene::Unit(pos, enemy);
    // A unit without data counts as no unit here, while its card list can still be reached.
    return unit && unit->unitData ? &unit->specialStateList : nullptr;
}

bool SpecialCard::SpecialStateCheck(int pos, SpecialCardType stype, bool enemy) {
    const auto* states = GetSpecialStateList(pos, enemy);
    return states && std::ranges::any_of(*states, [=](auto& state) { return state->type == stype && state->invoke; });
}

bool SpecialCard::SpecialStateCheckAll(bool enemy) {
    for (int pos = 0; pos < places; ++pos)
        if (const auto* states = GetSpecialStateList(pos, enemy); states && !states->empty()) return true;
    return false;
}

// By the number of cards. Both players' clients work with these very numbers, which are single-precision ones.
static constexpr double attackUp[] = {1.0, 1.1f, 1.4f, 2.0, 2.0};
// Index 4 repeats index 3, so more than three cards gain nothing.
static constexpr double attackDown[] = {1.0, 0.9f, 0.7f, 0.5, 0.5};
static constexpr double friendship = 1.01f;
static constexpr int friendshipLevel = 10;

double SpecialCard::LastingEffect(int pos, bool up, bool enemy) {
    double factor = 1;
    const auto unit = BattleScene::Unit(pos, enemy);
    if (!unit || !unit->unitData) return factor;
    if (unit->unitData->friendlyLv >= friendshipLevel) factor *= friendship;
    if (up) return factor;
    // Weakenings multiply: states made by one and by two cards give 0.9 * 0.7, about 0.63.
    for (auto& state : unit->specialStateList)
        if (state->type == SpecialCardType::AttackDown) factor *= attackDown[std::clamp(state->effect, 0, 4)];
    return factor;
}

double SpecialCard::SpecialStateEffectCheck(int pos, bool up, bool enemy) {
    const double lasting = LastingEffect(pos, up, enemy);
    const auto* cards = up ? GetSpecialParamList(pos, enemy) : nullptr;
    if (!cards) return lasting;
    const auto isAttackUp = [](auto& card) { return card->type == SpecialCardType::AttackUp; };
    // Two cards on a unit with friendship give about 1.01 * 1.4 = 1.414. The cap at 4 keeps larger
    // counts inside the table.
    return lasting * attackUp[std::min<size_t>(std::ranges::count_if(*cards, isAttackUp), 4)];
}

} // namespace Game
