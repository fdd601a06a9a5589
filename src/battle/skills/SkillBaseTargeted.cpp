/*
 * Picks the targets of skills and then applies the effects aimed at them. The choosing methods
 * fill data.val_param, partly by chance, and the matching Active methods read that list and add
 * states, lock or recolour cards, or move walls. None of these Active methods calls Random itself,
 * so whatever is left to chance has to be in val_param before they run. Throughout, enemy names
 * the side of the unit that uses the skill and !enemy the side opposite. Time may pass between
 * choice and effect, so most of the effects look again whether a target still stands there.
 */
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "battle/skills/SkillSide.h"
#include "engine/time/Random.h"
#include "server/masters/MasterSkillData.h"

namespace Game {

using enum SkillBase::SKILL_ID;

namespace {
// Gives the units' set_pos and not their index, since Units() leaves out empty places: with units
// at 0 and 2 the result is {0, 2}. For the same reason fits never gets a null unit.
std::vector<int> PositionsOf(const SkillSide& side, std::function<bool(const DeckCharacter&)> fits) {
    std::vector<int> positions;
    for (auto& unit : side.Units())
        if (fits(*unit)) positions.push_back(unit->set_pos);
    return positions;
}

bool IsAny(const DeckCharacter&) {
    return true;
}
bool HasCards(const DeckCharacter& unit) {
    return !unit.hand_list.empty();
}
auto IsOf(int suit) {
    return [suit](const DeckCharacter& unit) { return int(unit.spec->attribute) == suit; };
}

// Without an effect row the count is 0, and Draw then takes nothing.
int First(const SkillBase::SkillData& data) {
    auto* row = SkillBase::EffectOf(data);
    return row ? row->skill_effect_param1 : 0;
}

// Needs a list that isn't empty, which both callers test first. The upper end of Random::Range is
// exclusive, so size() itself is never drawn. Erasing the choice keeps a position from being drawn
// twice.
int TakeOne(std::vector<int>& candidates) {
    const auto chosen = candidates.begin() + Random::Range(0, int(candidates.size()));
    const int position = *chosen;
    candidates.erase(chosen);
    return position;
}

// Works on its own copy of the candidates and appends to val_param without clearing it. With three
// candidates and a count of 5 all three are taken, in random order.
void Draw(SkillBase::SkillData& data, std::vector<int> candidates, int count) {
    for (; count > 0 && !candidates.empty(); --count) data.val_param.push_back(TakeOne(candidates));
}
} // namespace

// ---- whom to hit. The unit's owner alone draws, and the packet tells the other player.

void SkillBase::ChooseOther(SkillData& data, int pos, bool enemy) {
    Draw(data, PositionsOf(SkillSide(!enemy), IsAny), 1);
}

void SkillBase::ChooseOthers(SkillData& data, int pos, bool enemy) {
    Draw(data, PositionsOf(SkillSide(!enemy), IsAny), First(data));
}

void SkillBase::ChooseOwnCircles(SkillData& data, int pos, bool enemy) {
    auto circles = PositionsOf(SkillSide(enemy), HasCards);
    std::erase(circles, pos); // it fires the skill, and will be empty
    Draw(data, circles, First(data));
}

void SkillBase::ChooseOtherCircles(SkillData& data, int pos, bool enemy) {
    Draw(data, PositionsOf(SkillSide(!enemy), HasCards), First(data));
}

void SkillBase::PreActiveAttackDown4(SkillData& data, int pos, bool enemy) {
    // No chance here: every unit of the skill's suit is a target.
    data.val_param = PositionsOf(SkillSide(!enemy), IsOf(data.skill_suit));
}

void SkillBase::PreActiveSkillSeal2(SkillData& data, int pos, bool enemy) {
    auto candidates = PositionsOf(SkillSide(!enemy), IsOf(data.skill_suit));
    const int count = First(data);
    // With fewer units than wanted all of them are taken, in the order of the field. With a count
    // of 2, units at 1, 3 and 4 give two at random, but a single one at 3 gives {3}.
    if (int(candidates.size()) < count)
        data.val_param = candidates;
    else
        Draw(data, candidates, count);
}

void SkillBase::PreActiveMagicSeal1(SkillData& data, int pos, bool enemy) {
    auto open = CheckMagicSeal(!enemy);
    // With just one open circle val_param gets no target, so that the other side keeps a circle to
    // play on.
    if (open.size() >= 2) Draw(data, open, 1);
}

void SkillBase::PreActiveMagicSeal2(SkillData& data, int pos, bool enemy) {
    auto open = CheckMagicSeal(!enemy);
    // The open circles are counted before the suit is looked at. So the only open circle of that
    // suit can still be chosen, as long as one of another suit is open too.
    if (open.size() < 2) return;
    std::erase_if(open, [&](int slot) { return !IsOf(data.skill_suit)(*SkillSide(!enemy).Unit(slot)); });
    Draw(data, open, 1);
}

void SkillBase::PreActiveCharge2(SkillData& data, int pos, bool enemy) {
    auto* row = EffectOf(data);
    // This skill has its number of targets in the second parameter, not in the first that First()
    // reads. The unit that uses the skill can be drawn as well.
    Draw(data, PositionsOf(SkillSide(enemy), IsAny), row ? row->skill_effect_param2 : 0);
}

void SkillBase::PreActiveReverseWall(SkillData& data, int pos, bool enemy) {
    const auto isWalled = [](const DeckCharacter& unit) {
        return std::ranges::any_of(unit.specialStateList, [](const auto& state) {
            return state->type == SpecialCard::SpecialCardType::Wall && !state->remove; // this circle may break one
        });
    };
    Draw(data, PositionsOf(SkillSide(enemy), isWalled), First(data));
}

// ---- cards of one colour in the own circles

void SkillBase::PreActiveAttackUp2(SkillData& data, int pos, bool enemy) {
    data.val_param = SpecialObject::GetEmphasis(int(ATTRIBUTE::RED), enemy);
}

void SkillBase::PreActiveDrain2(SkillData& data, int pos, bool enemy) {
    data.val_param = SpecialObject::GetEmphasis(data.skill_suit, enemy);
}

void SkillBase::ActiveAttackUp2(SkillData& data, int pos, bool enemy) {
    auto state = AddState(data, pos, enemy);
    if (!state) return;
    // Half the length of the list is kept with the state: six entries give 3. SetEmphasis gets the
    // list that GetEmphasis made for PreActiveAttackUp2, so colour and side must be the same in
    // both methods.
    state->options = {int(data.val_param.size() / 2)};
    SpecialObject::SetEmphasis(data.val_param, int(ATTRIBUTE::RED), enemy);
    SkillSide(enemy).ShowAura(pos, true);
}

void SkillBase::ActiveDrain2(SkillData& data, int pos, bool enemy) {
    // The position -1 ties the state to the whole side instead of one unit.
    if (auto state = AddState(data, -1, enemy)) state->options = {int(data.val_param.size() / 2)};
}

// ---- weakened and sealed units

void SkillBase::ActiveAttackDown1(SkillData& data, int pos, bool enemy) {
    const SkillSide other(!enemy);
    // A target that has left the field is passed over, and the aura appears only where a state was
    // really added.
    for (int target : data.val_param)
        if (other.Unit(target) && AddState(data, target, !enemy)) other.ShowAura(target, false);
}

void SkillBase::ActiveSkillSeal1(SkillData& data, int pos, bool enemy) {
    for (int target : data.val_param)
        if (SkillSide(!enemy).Unit(target) && AddState(data, target, !enemy))
            SpecialObject::LockCharacter(target, !enemy, 1, nullptr);
}

// The one that stands opposite.
void SkillBase::ActivePrevent3(SkillData& data, int pos, bool enemy) {
    // Reads no val_param: the target follows from pos alone, the same place on the other side.
    if (!SkillSide(!enemy).Unit(pos)) return;
    auto state = AddState(data, pos, !enemy);
    if (!state) return;
    state->count = state->param0;
    SpecialObject::LockCharacter(pos, !enemy, 1, nullptr);
}

void SkillBase::ActiveMagicSeal1(SkillData& data, int pos, bool enemy) {
    // Counted afresh, because other seals may have come since the choice. With {0, 2, 3} open and
    // the targets 2 and 3, both are sealed and 0 stays; a further target would be skipped.
    auto open = CheckMagicSeal(!enemy);
    for (int slot : data.val_param) {
        if (open.size() < 2 || !SkillSide(!enemy).Unit(slot)) continue; // the last one stays open
        auto state = AddState(data, -1, !enemy);
        if (!state) return;
        // The state belongs to no position, so the slot goes into options, where CheckMagicSeal
        // looks for it.
        state->options = {slot};
        SpecialObject::LockCard(slot, !enemy, 1, nullptr);
        // Keeps the count right for the next target of this loop.
        std::erase(open, slot);
    }
}

// Gives the positions of units whose circles aren't sealed, whether they hold cards or not. A
// state with a position seals that one; a state of the whole side seals those in its options. With
// units at 0 to 4, one state at 1 and one of the side with options {3}, the result is {0, 2, 4}.
std::vector<int> SkillBase::CheckMagicSeal(bool side) {
    std::set<int> sealed;
    for (auto& state : BattleScene::GetSkillState(side)) {
        const auto kind = state->skill_kind;
        if (kind != ACTIVE_HANDPREVENT1 && kind != ACTIVE_HANDPREVENT2 && kind != PASSIVE_HANDPREVENT1) continue;
        if (state->pos >= 0)
            sealed.insert(state->pos);
        else
            sealed.insert(state->options.begin(), state->options.end());
    }
    return PositionsOf(SkillSide(side), [&](const DeckCharacter& unit) { return !sealed.contains(unit.set_pos); });
}

// ---- circles in other colours

void SkillBase::SkillChangeHand(int pos, bool side, std::function<int(int suit)> recolour) {
    auto unit = SkillSide(side).Unit(pos);
    if (!unit || !HasCards(*unit)) return;
    // The list has to be held here, since ClearHand empties the hand before the cards go back in.
    // Each card gets its new suit before CheckHand sees it.
    const auto cards = unit->Cards();
    unit->ClearHand();
    for (auto& card : cards) {
        card->suit = recolour(card->suit);
        unit->CheckHand(card);
    }
}

namespace {
// Gives all cards of the circle one suit, whatever they had. SkillChangeHand does nothing for an
// empty hand, but the circle itself would still be changed, so callers test HasCards first.
void Dye(int pos, bool enemy, int suit) {
    SkillBase::SkillChangeHand(pos, enemy, [suit](int) { return suit; });
    SpecialObject::SetMagicCircleChange(pos, enemy, suit);
}
} // namespace

void SkillBase::ActiveMagicChange1(SkillData& data, int pos, bool enemy) {
    for (int target : data.val_param)
        if (auto unit = SkillSide(enemy).Unit(target); unit && HasCards(*unit))
            Dye(target, enemy, int(unit->spec->attribute));
}

void SkillBase::ActiveHandChange4(SkillData& data, int pos, bool enemy) {
    // The suit of the first card spreads to the whole circle. It is read before Dye clears the
    // hand, and HasCards makes sure that there is a first card.
    for (int target : data.val_param)
        if (auto unit = SkillSide(enemy).Unit(target); unit && HasCards(*unit))
            Dye(target, enemy, unit->Cards()[0]->suit);
}

void SkillBase::PreActiveMagicChange2(SkillData& data, int pos, bool enemy) {
    ChooseShifts(data, enemy, false);
}

void SkillBase::PreActiveMagicChange3(SkillData& data, int pos, bool enemy) {
    ChooseShifts(data, enemy, true);
}

// For each circle two digits from 1 to 4: how far its first colour and the next one move on.
void SkillBase::ChooseShifts(SkillData& data, bool enemy, bool differ) {
    auto candidates = PositionsOf(SkillSide(!enemy), HasCards);
    for (int count = First(data); count > 0 && !candidates.empty(); --count) {
        data.val_param.push_back(TakeOne(candidates));
        const int one = Random::Range(1, 5);
        int next = Random::Range(1, 5);
        // Moves an equal second shift on by one and stays within 1 to 4: 2 becomes 3, and 4
        // becomes 1.
        if (differ && next == one) next = one % 4 + 1;
        // The first shift is the units digit and the second the tens digit: 3 and 1 give 13.
        // val_param thus holds pairs of position and shifts, such as {2, 13, 0, 42}.
        data.val_param.push_back(one + 10 * next);
    }
}

void SkillBase::ActiveMagicChange2(SkillData& data, int pos, bool enemy) {
    // Walks the pairs that ChooseShifts wrote; a single number left at the end is ignored. The
    // shifts go into the state still packed in one number.
    for (size_t i = 0; i + 1 < data.val_param.size(); i += 2) {
        const int target = data.val_param[i], shifts = data.val_param[i + 1];
        if (!SkillSide(!enemy).Unit(target) || shifts < 0) continue;
        if (auto state = AddState(data, -1, !enemy)) state->options = {target, shifts};
    }
}

void SkillBase::ActiveHandChange5(SkillData& data, int pos, bool enemy) {
    for (int target : data.val_param) {
        auto unit = SkillSide(!enemy).Unit(target);
        if (!unit || !HasCards(*unit)) continue;
        // No card changes here. The state only remembers which circle is meant, one state for each
        // target.
        if (auto state = AddState(data, -1, !enemy)) state->options = {target};
    }
}

// ---- walls go back to where they came from

void SkillBase::ActiveReverseWall(SkillData& data, int pos, bool enemy) {
    const SkillSide side(enemy);
    for (int from : data.val_param) {
        auto unit = side.Unit(from);
        if (!unit) return;
        int hits = 0;
        // The test also adds up the hits while it removes the walls: two walls with 2 and 1 hits
        // become one call of AddWall with 3, at the same position on the other side.
        std::erase_if(unit->specialStateList, [&](const auto& state) {
            if (state->type != SpecialCard::SpecialCardType::Wall) return false;
            hits += state->count;
            return true;
        });
        if (hits < 1) continue;
        SpecialCard::AttackWall(from, enemy, 3, nullptr, false);
        SpecialObject::SetStateIcon(from, enemy);
        side.Other().AddWall(from, hits);
    }
}

} // namespace Game
