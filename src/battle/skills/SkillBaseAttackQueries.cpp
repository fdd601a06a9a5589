/*
 * Answers what the states of both sides do to an attack: how strong it is, what follows it and how
 * much of a hit gets through. Gain and Loss turn one state into a change per mille, FactorOf makes
 * a factor of it, and the checks multiply these over the states at a position. A check called with
 * count set also uses states up, so it changes the battle, while AttackFactor only reads. After
 * the hit, AttackAfterCheck lets the attacker's states strike again and the defender's strike
 * back.
 */
#include "battle/rules/card/SpecialObject.h"
#include "battle/rules/unit/SkillGauge.h"
#include "battle/scene/BattleScene.h"
#include "battle/skills/SkillSide.h"
#include "server/battle/GameSocketPackets.h"

namespace Game {

using enum SkillBase::SKILL_ID;
using ATTACK_TYPE = GameSocket::SendDataAttack::ATTACK_TYPE;
using DamageAttribute = GameSocket::DamageAttribute;

namespace {
// Whole numbers, rounded down to 0. A number out of a packet may be as large as it likes.
int Part(int64_t of, int64_t value, int whole) {
    // Multiplies in 64 bits so that two large numbers do not overflow before the division; `whole`
    // must not be 0. Part(250, 150, 1000) is 37.
    return int(of * value / whole);
}

// A side without max HP misses nothing, which also keeps a 0 out of the division. With 700 of 1000
// HP left the result is 30.
int MissingPercent(const SkillSide& side) {
    return side.MaxLife() < 1 ? 0 : Part(side.MaxLife() - side.Life(), 100, side.MaxLife());
}

// A deck with this many HP has all of the effect, a weaker one its part.
float ShareOf(int maxLife, int fullAt) {
    // Tops out at 1, and a fullAt below 1 never gets to the division. 6000 HP with a fullAt of
    // 8000 give 0.75.
    return maxLife > fullAt || fullAt < 1 ? 1 : float(maxLife) / float(fullAt);
}

// What a state adds to the unit's attack, per mille; none when it has nothing to do with it. Both players must come to
// the same, so it is worked out in single precision.
std::optional<float> Gain(const SkillBase::SkillState& state, const DeckCharacter& unit, const SkillSide& side) {
    // No result and a gain of 0 are not the same: AttackEffectCheck passes over a state without a
    // result, but uses up one that adds 0.
    const auto value = float(state.param0);
    const auto when = [&](bool holds) { return holds ? std::optional(value) : std::nullopt; };
    switch (state.skill_kind) {
    case ACTIVE_ATTACKUP1:
    case ACTIVE_ATTACKUP5:
    case PASSIVE_ATTACKUP1: return value;
    // Needs a number in options, as at() throws on an empty list. A 3 there with a param0 of 50
    // adds 150 per mille.
    case ACTIVE_ATTACKUP2: return float(state.options.at(0)) * value;
    case ACTIVE_ATTACKUP3:
        // Grows with the HP lost: at 400 of 1000 left, a param0 of 500 adds 300 per mille.
        return side.MaxLife() < 1 ? 0 : float(side.MaxLife() - side.Life()) / float(side.MaxLife()) * value;
    case ACTIVE_ATTACKUP7: return ShareOf(side.MaxLife(), state.param1) * value;
    case ACTIVE_ATTACKUP8: return ShareOf(side.Other().MaxLife(), state.param1) * value;
    // Divided in whole numbers before it becomes a float: a gauge of 55 with a param0 of 5 adds 2,
    // not 2.75.
    case ACTIVE_CHARGEUP3: return float(unit.spGauge->currentVal * state.param0 / 100);
    case PASSIVE_ATTACKUP3: return when(unit.spec->rarity <= RARITY::R);
    case PASSIVE_ATTACKUP2: return when(unit.spec->attribute == ATTRIBUTE::RED);
    case LEADER_ATTACKUP1:
    case LEADER_ATTACKUP2:
    case LEADER_ATTACKUP3:
    case LEADER_ATTACKUP4:
    case LEADER_ATTACKUP5: return when(int(unit.spec->attribute) == state.skill_activate_color);
    default: return std::nullopt;
    }
}

std::optional<float> Loss(const SkillBase::SkillState& state) {
    switch (state.skill_kind) {
    case ACTIVE_ATTACKDOWN1:
    case ACTIVE_ATTACKDOWN4:
    case ACTIVE_ATTACKDOWN5:
    case PASSIVE_ATTACKDOWN:
    // The sign is turned, so a param0 of 200 becomes a factor of 0.8 in FactorOf.
    case PASSIVE_ATTACKDOWN2: return float(-state.param0);
    // A 0 makes a factor of 1: the attack keeps its strength, yet AttackEffectCheck still counts
    // it against the state.
    case ACTIVE_INVALIDHEAL: return 0; // only counts the attacks
    default: return std::nullopt;
    }
}

// What a state makes of the unit's attack.
std::optional<float> FactorOf(
    const SkillBase::SkillState& state, const DeckCharacter& unit, const SkillSide& side, bool up) {
    // One call sees either the gains or the losses, so the whole effect on an attack takes two
    // calls multiplied together, as in StrikeBack.
    const auto change = up ? Gain(state, unit, side) : Loss(state);
    return change ? std::optional((1000 + *change) / 1000) : std::nullopt;
}

bool LastsForever(SkillBase::SKILL_ID kind) {
    return kind == PASSIVE_ATTACKUP1 || kind == PASSIVE_ATTACKUP2 || kind == PASSIVE_ATTACKDOWN ||
           int(kind) % 1000 > 900; // leaders
}

// States multiply instead of adding up: two with a param0 of 500 give 2.25, not 2. Without a
// matching state the factor is 1.
float Product(SkillBase::SKILL_ID kind, int pos, bool enemy) {
    float factor = 1;
    for (auto& state : SkillSide(enemy).StatesAt(pos))
        if (state->skill_kind == kind) factor *= float(1000 + state->param0) / 1000;
    return factor;
}
} // namespace

// Multiplies the factors of the states at pos and, with count set, takes a use from those that had
// a part in it, except the lasting ones. The factor is read before the use is taken.
float SkillBase::AttackEffectCheck(int pos, bool up, bool enemy, bool count) {
    const SkillSide side(enemy);
    const auto unit = side.Unit(pos);
    float factor = 1;
    // Without a unit there is nothing to go through and the factor stays 1. The conditional yields
    // a list of its own, so using up states inside the loop does not disturb the walk.
    for (auto& state : unit ? side.StatesAt(pos) : StateList()) {
        const auto part = FactorOf(*state, *unit, side, up);
        if (!part) continue;
        factor *= *part;
        if (state->skill_kind == ACTIVE_ATTACKUP5) { // it costs HP each time
            SpecialObject::SetEffectAttack(state->param1, enemy);
            side.Damage(state->param1, DamageAttribute::OTHER);
        }
        if (!count || LastsForever(state->skill_kind)) continue;
        // This kind goes at once, whatever its count says; the others lose a single use.
        if (state->skill_kind == ACTIVE_ATTACKUP8)
            side.Take(state);
        else
            side.UseUp(state);
        if (state->skill_kind == ACTIVE_CHARGEUP3) SpecialObject::SetSpGaugeEffect(pos, enemy);
        if (state->skill_kind == ACTIVE_INVALIDHEAL) side.ShowHealBlock();
    }
    return factor;
}

// The same product as in AttackEffectCheck, but without uses, HP or effects, so it can be asked as
// often as needed. A state with no say counts as 1.
float SkillBase::AttackFactor(int pos, bool up, bool enemy) {
    const SkillSide side(enemy);
    const auto unit = side.Unit(pos);
    float factor = 1;
    for (auto& state : unit ? side.StatesAt(pos) : StateList()) factor *= FactorOf(*state, *unit, side, up).value_or(1);
    return factor;
}

// ---- after an attack

namespace {
// The attacker's skill strikes once more. False when the state does no such thing.
bool FollowUp(const SkillBase::SkillState& state, int pos, int damage, const SkillSide& attacker) {
    int extra = 0;
    switch (state.skill_kind) {
    // param0 is in tenths here: 1500 adds 150.
    case ACTIVE_DAMAGE1: extra = state.param0 / 10; break;
    // Works on whole percents: 30 percent of the HP missing and a param0 of 50 add 30 * 50 / 10 =
    // 150.
    case ACTIVE_DAMAGE3: extra = MissingPercent(attacker) * state.param0 / 10; break;
    case ACTIVE_ADDDAMAGE2:
    case PASSIVE_ADDDAMAGE2: extra = Part(attacker.Other().MaxLife(), state.param0, 1000); break;
    case ACTIVE_ADDDAMAGE4:
    case PASSIVE_ADDDAMAGE4: extra = state.param0; break;
    // Per mille of the damage just dealt, while the double attack below takes param0 as percent
    // and goes out as an attack of its own instead of through AddDamage.
    case PASSIVE_ADDDAMAGE: extra = Part(damage, state.param0, 1000); break;
    case ACTIVE_DOUBLEATTACK:
        (*BattleScene::clientSocket)
            ->SendAttack(
                pos, Part(damage, state.param0, 100), int(ATTACK_TYPE::DOUBLE_ATTACK), {}, attacker.enemy ? -1 : 0);
        return true;
    default: return false;
    }
    if (auto scene = BattleScene::GetScene()) scene->AddDamage(pos, extra, attacker.enemy);
    return true;
}

// True means that the state has had its turn, even if the unit that was to strike is gone, so
// AttackAfterCheck counts it down either way. The attack is asked for with count false, so a
// counter takes no uses from the unit's attack states.
bool StrikeBack(const SkillBase::SkillState& state, const SkillSide& defender) {
    if (state.skill_kind != ACTIVE_COUNTER1 && state.skill_kind != ACTIVE_COUNTER2) return false;
    const int pos = state.options.at(0);
    const auto unit = defender.Unit(pos);
    if (!unit) return true;
    const double special = SpecialCard::SpecialStateEffectCheck(pos, false, defender.enemy);
    const double up = SkillBase::AttackEffectCheck(pos, true, defender.enemy, false);
    const double down = SkillBase::AttackEffectCheck(pos, false, defender.enemy, false);
    int damage = int(unit->attack * (special * up * down) * state.param0 / 100);
    // Multiplied and divided in whole numbers, so it rounds down once more: 101 becomes 141.
    if (state.skill_kind == ACTIVE_COUNTER2) damage = damage * 14 / 10;
    (*BattleScene::clientSocket)
        ->SendAttack(pos, damage, int(ATTACK_TYPE::COUNTER_ATTACK), {}, defender.enemy ? -1 : 0);
    return true;
}
} // namespace

// Follow-ups of the attacker go first, then the counters of the defender, whose states are looked
// up under the same pos. Only a state that answered loses a count, and at 0 it is taken away.
void SkillBase::AttackAfterCheck(int pos, int damage, bool enemy) {
    const SkillSide attacker(enemy), defender(!enemy);
    const auto countDown = [](const SkillSide& side, const SkillSide::State& state) {
        if (--state->count <= 0) side.Take(state);
    };
    for (auto& state : attacker.StatesAt(pos))
        if (FollowUp(*state, pos, damage, attacker)) countDown(attacker, state);
    for (auto& state : defender.StatesAt(pos))
        if (StrikeBack(*state, defender)) countDown(defender, state);
}

// ---- special cards, and what a side lets through

float SkillBase::SpecialBombEffectCheck(int pos, bool enemy) {
    return Product(PASSIVE_SPECIALUP1, pos, enemy);
}

float SkillBase::SpecialPoisonEffectCheck(int pos, bool enemy) {
    return Product(PASSIVE_SPECIALUP2, pos, enemy);
}

namespace {
// What a state lets through of a hit: all, a part, or nothing.
double Passing(const SkillBase::SkillState& state, int attribute) {
    // The attribute is a set of bits, and 0 stands for a plain attack. The shields below look for
    // different bits, so one hit may be weakened by one kind and pass another in full.
    constexpr int special = int(DamageAttribute::POISON) | int(DamageAttribute::BOMB) | int(DamageAttribute::TRAP);
    const double part = float(1000 - state.param0) / 1000;
    switch (state.skill_kind) {
    case ACTIVE_DAMAGEDOWN:
    case PASSIVE_DAMAGEDOWN: return attribute == 0 ? part : 1;
    case ACTIVE_DAMAGECUT:
    case ACTIVE_DAMAGEDOWN2:
    case PASSIVE_DAMAGEDOWN2: return attribute & DamageAttribute::ADD_DAMAGE ? part : 1;
    // The reverse of the combo guards: it stops everything except poison, bombs and traps.
    case PASSIVE_ATTACKGUARD: return attribute & special ? 1 : 0;
    case ACTIVE_COMBODOWN:
    case PASSIVE_COMBODOWN: return attribute & DamageAttribute::COMBO ? 0 : 1;
    default: return 1;
    }
}

// Shields wear off with every hit, guards with those that they stop.
bool WearsOff(SkillBase::SKILL_ID kind, bool hasStopped) {
    switch (kind) {
    case ACTIVE_DAMAGEDOWN:
    case ACTIVE_DAMAGECUT:
    case ACTIVE_DAMAGEDOWN2:
    case PASSIVE_DAMAGEDOWN2: return true;
    case PASSIVE_ATTACKGUARD:
    case ACTIVE_COMBODOWN:
    case PASSIVE_COMBODOWN: return hasStopped;
    // PASSIVE_DAMAGEDOWN ends up here too: it weakens hits without wearing off.
    default: return false;
    }
}
} // namespace

// What the states let through is multiplied: two that halve a hit of 100 leave 25. The walk goes
// on after the product has reached 0, so shields wear off even when a guard stops the whole hit.
int SkillBase::SkillDamageReduceCheck(int pos, int damage, bool enemy, bool count, int attribute) {
    const SkillSide side(enemy);
    double passes = 1;
    for (auto& state : side.StatesAt(pos)) {
        const double part = Passing(*state, attribute);
        passes *= part;
        if (count && WearsOff(state->skill_kind, part == 0)) side.UseUp(state);
    }
    return int(damage * passes);
}

int SkillBase::SkillDamageLimitCheck(int pos, int damage, bool enemy) {
    const SkillSide side(enemy);
    int limited = damage;
    for (auto& state : side.StatesAt(pos)) {
        // A limit that the damage does not exceed costs no use: a limit of 100 leaves a hit of 80
        // alone, and turns one of 150 into 100.
        if (state->skill_kind != ACTIVE_DAMAGELIMIT || state->param0 >= damage) continue;
        limited = state->param0;
        side.UseUp(state);
    }
    return limited;
}

} // namespace Game
