/*
 * Acts on states at set moments of a battle: it heals and drains, fills gauges, deals special
 * cards, keeps seals and shifts the suits of circles. The checks go through the states at a
 * position and pick out the kinds they know. One-time effects claim their state with Take before
 * they act and skip it when that fails, while seals wear off through UseUp. SkillSealInvokeCheck
 * turns seals held in reserve into ones that the two seal checks can find.
 */
#include "battle/rules/card/SpecialObject.h"
#include "battle/rules/unit/SkillGauge.h"
#include "battle/scene/BattleScene.h"
#include "battle/skills/SkillSide.h"

namespace Game {

using enum SkillBase::SKILL_ID;

namespace {
bool IsOneOf(const SkillBase::SkillState& state, std::initializer_list<SkillBase::SKILL_ID> kinds) {
    return std::ranges::find(kinds, state.skill_kind) != kinds.end();
}

// The slot that a seal closes; -1 for other states.
int ClosedSlot(const SkillBase::SkillState& state) {
    const bool isSeal =
        IsOneOf(state, {ACTIVE_HANDPREVENT1, ACTIVE_HANDPREVENT2, PASSIVE_HANDPREVENT1, PASSIVE_HANDPREVENT2});
    return isSeal && !state.options.empty() ? state.options[0] : -1;
}

// The first colour of a circle moves on by the last digit, the next one by the digit before it.
std::function<int(int suit)> Disturb(int digits) {
    // `first` and `digits` change from call to call, so every circle needs a function of its own.
    // With 21, a first suit 3 becomes 4; a following 5 drops the last digit and becomes (5 - 1 +
    // 2) % 5 + 1 = 2.
    return [digits, first = 0](int suit) mutable {
        if (first == 0)
            first = suit;
        else if (suit != first)
            digits /= 10;
        return (suit - 1 + digits % 10) % 5 + 1;
    };
}

// A card of a hand becomes a special one.
void SetHandCard(bool enemy, int slot, SpecialCard::SpecialCardType type) {
    const auto scene = BattleScene::GetScene();
    if (!scene || slot < 0 || slot > 2) return;
    const auto special = std::make_shared<SpecialCard::SpecialCardParam>(type);
    // The computer's card is handed back through SetCardData; the player's is changed in place and
    // gets its image set anew.
    if (enemy) {
        const auto& computer = *BattleScene::enemyLogic;
        auto card = computer->GetCardData(slot);
        card->specialCardParam = special;
        computer->SetCardData(slot, *card);
    } else {
        const auto deck = scene->deck_list.at(size_t(slot));
        deck->cardData->specialCardParam = special;
        CardDeck::SetCardImage(deck);
    }
}
} // namespace

// ---- healing

void SkillBase::SkillHealCheck(int pos, bool enemy) {
    const SkillSide side(enemy);
    for (auto& state : side.StatesAt(pos)) {
        const int value = state->param0;
        const bool isHeal = IsOneOf(*state, {ACTIVE_HEAL1, ACTIVE_HEAL2, ACTIVE_HEAL3});
        if (!isHeal && !IsOneOf(*state, {ACTIVE_DRAIN1, ACTIVE_DRAIN2})) continue;
        // Claimed before the healing, so one state cannot heal twice.
        if (!side.Take(state)) continue;
        switch (state->skill_kind) {
        case ACTIVE_HEAL1: side.Heal(value); break;
        // Per mille of the max HP, 200 of 5000 being 1000; the next kind takes its part from the
        // HP that is missing.
        case ACTIVE_HEAL2: side.Heal(value * side.MaxLife() / 1000); break;
        case ACTIVE_HEAL3: side.Heal(value * (side.MaxLife() - side.Life()) / 1000); break;
        case ACTIVE_DRAIN2: side.Drain(state->options.at(0) * value); break;
        default: side.Drain(value);
        }
    }
}

void SkillBase::SkillDamageHealCheck(int pos, int damage, bool enemy, int attribute) {
    const SkillSide side(enemy);
    // Hits with an attribute, such as poison, are no attacks here.
    const bool isAttack = damage > 0 && attribute == 0;
    for (auto& state : side.StatesAt(pos)) {
        const bool isHard = damage >= state->param1;
        bool heals = false;
        switch (state->skill_kind) {
        case PASSIVE_HEAL1:
            // The && keeps the count from going down on anything but an attack. PassiveHeal1
            // starts it at hitsToHeal, and setting it again after a heal keeps the state going for
            // the next round.
            heals = isAttack && --state->count == 0;
            if (heals) state->count = hitsToHeal;
            break;
        case PASSIVE_HEAL2: heals = isHard; break;
        case PASSIVE_HEAL3: heals = isHard && isAttack; break;
        // Works once. Take is asked last, so a hit that is too weak or no attack does not cost the
        // state.
        case PASSIVE_HEAL4: heals = isHard && isAttack && side.Take(state); break;
        default: break;
        }
        if (heals) side.Heal(state->param0);
    }
}

void SkillBase::SkillHpHealCheck(int pos, bool enemy) {
    const SkillSide side(enemy);
    for (auto& state : side.StatesAt(pos)) {
        // Sets in at half the max HP or less, rounded down: of 1001 HP, 500 is low enough and 501
        // is not.
        if (!IsOneOf(*state, {PASSIVE_DRAIN1, PASSIVE_DRAIN2}) || side.Life() > side.MaxLife() / 2) continue;
        if (!side.Take(state)) continue; // first: the other side may drain in return, and set it off again
        const bool isPart = state->skill_kind == PASSIVE_DRAIN2;
        side.Drain(isPart ? side.Other().Life() * state->param0 / 100 : state->param0);
    }
}

// ---- gauges, and the start of a battle

void SkillBase::SkillSpChargeCheck(int pos, bool enemy) {
    const SkillSide side(enemy);
    for (auto& state : side.StatesAt(pos)) {
        if (!IsOneOf(*state, {ACTIVE_CHARGEUP1, ACTIVE_CHARGEUP2}) || !side.Take(state)) continue;
        for (auto& unit : side.Units()) {
            if (state->skill_kind == ACTIVE_CHARGEUP1) {
                unit->spGauge->AddVal(state->param0 / 10);
                continue;
            }
            // Only the units whose slots are in options get the 100, but ClearHand is called for
            // every unit of the side.
            if (std::ranges::find(state->options, unit->set_pos) != state->options.end()) unit->spGauge->AddVal(100);
            unit->ClearHand();
        }
    }
}

void SkillBase::SkillSpChargeUpCheck(int pos, bool enemy) {
    const SkillSide side(enemy);
    for (auto& state : side.StatesAt(pos)) {
        if (state->skill_kind == PASSIVE_CHARGEUP && side.Take(state))
            for (auto& unit : side.Units()) unit->spGauge->AddVal(state->param0 / 10);
        if (state->skill_kind != PASSIVE_DECKSPECIAL) continue;
        // The options are pairs of slot and card type, as PrePassiveDeckSpecial wrote them. Adding
        // to i instead of subtracting from the size also works for an empty list, and a lone last
        // value is passed over.
        for (size_t i = 0; i + 1 < state->options.size(); i += 2)
            SetHandCard(enemy, state->options[i], SpecialCard::SpecialCardType(state->options[i + 1]));
        // A count left over means that some cards found no slot, and the state stays.
        if (state->count == 0) side.Take(state);
    }
}

void SkillBase::SkillStartPassiveCheck(int pos, bool enemy) {
    const SkillSide side(enemy);
    for (auto& state : side.StatesAt(pos)) {
        if (state->skill_kind != PASSIVE_RANDOMWALL || !side.Take(state)) continue;
        for (int other : state->options) side.Other().AddWall(other, state->count);
    }
}

// ---- seals

bool SkillBase::SkillSealCharacterCheck(int pos, bool enemy, bool count) {
    const SkillSide side(enemy);
    // The test of pos leaves out a state at -1, such as a PASSIVE_PREVENT2 that still waits for
    // SkillSealInvokeCheck.
    const auto seals = [pos](const SkillState& state) {
        return state.pos == pos &&
               IsOneOf(state, {ACTIVE_PREVENT1, ACTIVE_PREVENT2, PASSIVE_PREVENT1, PASSIVE_PREVENT2, ACTIVE_PREVENT3});
    };
    bool isSealed = false, hasEnded = false;
    for (auto& state : side.StatesAt(pos)) {
        if (!seals(*state)) continue;
        isSealed = true;
        if (count && side.UseUp(state)) hasEnded = true;
    }
    // Seals may overlap, so the lock goes only when one has ended and no other holds the unit. The
    // answer is still true for the call that used up the last one.
    if (hasEnded && !side.Has(seals)) SpecialObject::LockCharacter(pos, enemy, 0, nullptr);
    return isSealed;
}

bool SkillBase::SkillSealCardCheck(int pos, bool enemy, bool count) {
    const SkillSide side(enemy);
    bool isSealed = false;
    std::vector<int> opened;
    for (auto& state : side.StatesAt(pos)) {
        const int slot = ClosedSlot(*state);
        if (slot < 0) continue;
        // Every seal in the list is counted down, but only one on the slot asked about makes the
        // answer true.
        isSealed |= slot == pos;
        if (count && side.UseUp(state)) opened.push_back(slot);
    }
    // Done after the loop, once all seals have been counted, so that a slot closed by two seals
    // stays locked until both are gone.
    for (int slot : opened) {
        const auto closes = [slot](const SkillState& state) {
            return ClosedSlot(state) == slot && state.skill_kind != PASSIVE_HANDPREVENT2; // that one is in reserve
        };
        if (side.Unit(slot) && !side.Has(closes)) SpecialObject::LockCard(slot, enemy, 0, nullptr);
    }
    return isSealed;
}

void SkillBase::SkillSealInvokeCheck(bool enemy) {
    const SkillSide side(enemy), other(!enemy);
    // Sets in only below a fifth of the max HP: 199 of 1000 is enough, 300 is not.
    if (float(side.Life()) >= float(side.MaxLife()) * 0.2f) return;
    for (auto& state : side.StatesAt(-1)) {
        const bool closesSlots = state->skill_kind == PASSIVE_HANDPREVENT2;
        if ((!closesSlots && state->skill_kind != PASSIVE_PREVENT2) || !side.Take(state)) continue;
        auto open = CheckMagicSeal(!enemy);
        for (int target : state->options) {
            // Needs two open places before it closes one, and each target is struck off the list
            // below, so the sealing stops while one is left.
            if (open.size() < 2 || !other.Unit(target)) continue;
            // Each target gets its own copy under the active kind, with the target as pos and
            // option, because that is where the seal checks look. The state taken above may name
            // several targets.
            auto seal = std::make_shared<SkillState>(*state);
            seal->skill_kind = closesSlots ? PASSIVE_HANDPREVENT1 : PASSIVE_PREVENT1;
            seal->pos = target;
            seal->options = {target};
            BattleScene::GetSkillState(!enemy).push_back(seal);
            if (closesSlots)
                SpecialObject::LockCard(target, !enemy, 1, nullptr);
            else
                SpecialObject::LockCharacter(target, !enemy, 1, nullptr);
            std::erase(open, target);
        }
    }
}

// ---- circles

void SkillBase::SkillHandChangeCheck(int pos, bool enemy) {
    const SkillSide side(enemy);
    for (auto& state : side.StatesAt(pos)) {
        const bool disturbs = IsOneOf(*state, {ACTIVE_HANDCHANGE2, ACTIVE_HANDCHANGE3});
        if ((!disturbs && state->skill_kind != ACTIVE_HANDCHANGE5) || !side.Take(state)) continue;
        // The first option is the unit whose circle changes. The second holds the digits for
        // Disturb and is read only for the kinds that disturb; the other kind moves each suit on
        // by one, from 5 back to 1.
        const int target = state->options.at(0);
        if (disturbs)
            SkillChangeHand(target, enemy, Disturb(state->options.at(1)));
        else
            SkillChangeHand(target, enemy, [](int suit) { return suit % 5 + 1; });
    }
}

} // namespace Game
