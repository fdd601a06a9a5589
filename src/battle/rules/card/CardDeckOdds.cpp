/*
 * Decides which special type a drawn card gets and keeps the odds skills of the drawing side in
 * step with it. Both checks build a `DrawingSide` over the side's live list of skill states, so
 * counts and removals change the battle itself. In a draw the data goes from `Prepare`, which
 * gathers odds, through `Draw` and `UseFor` to `RemoveSpent` and `ShowMarks`. That order matters:
 * the marks must describe the next draw, not this one. At the start of a battle no state is read
 * for odds or used up.
 */
#include "battle/rules/card/CardDeck.h"
#include "battle/rules/card/OddsSkill.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"

namespace Game {
namespace {
using Type = SpecialCard::SpecialCardType;
using SkillKind = SkillBase::SKILL_ID;

constexpr int skillTypes = OddsSkill::types;
constexpr int usualOdds = 2000, releaseOdds = 5000; // of 100000

// The skill states of a side while it draws a card.
class DrawingSide {
public:
    explicit DrawingSide(SkillBase::StateList& states) : _states(states) {}

    // Reads the odds, and uses up the states that every draw does.
    void Prepare() {
        // Spent states are only noted here, because erasing from `_states` would break the loop
        // that runs over it.
        for (auto& state : _states) {
            const OddsSkill skill(state->skill_kind);
            if (state->skill_kind == SkillKind::PASSIVE_DECKSPECIAL) Force(state);
            if (skill.way == OddsSkill::none) continue;
            // A share meant for all types is split in steps of 100: a param of 250 makes three
            // steps, so types 1 to 3 get 100 each and types 4 to 6 nothing.
            for (int type = 1; type <= skillTypes; ++type) Add(skill, type, skill.Share(state->param0, type));
            if (skill.way != OddsSkill::raises) Use(state);
        }
    }

    Type Draw(int roll, bool mayRelease) const {
        // A forced type ignores the roll altogether.
        if (_forced) return Type(_forced);
        const auto added =
            Pick(roll, [&](int type) { return _add[type] > 0 ? _add[type] + usualOdds + _change[type] : 0; });
        if (added != Type::None) return added;
        // The types lie side by side as bands of the roll. Without skills a roll of 4500 passes
        // Bomb (0 to 1999) and Poison (2000 to 3999) and lands in Wall. Release comes last, at
        // 12000 to 16999 if allowed, and a roll beyond the bands gives None.
        return Pick(roll, [&](int type) {
            if (type > skillTypes) return mayRelease ? releaseOdds : 0;
            return usualOdds + _raise[type] + _change[type];
        });
    }

    // Uses up the raising skills that concern the drawn type. `Prepare` leaves just these alone,
    // so no odds skill pays twice for one draw.
    void UseFor(Type drawn) {
        if (drawn == Type::None) return;
        for (auto& state : _states)
            if (const OddsSkill skill(state->skill_kind); skill.way == OddsSkill::raises && skill.Concerns(int(drawn)))
                Use(state);
    }

    void RemoveSpent() {
        std::erase_if(_states, [&](auto& state) { return std::ranges::find(_spent, state) != _spent.end(); });
    }

    bool Has(SkillKind kind) const {
        return std::ranges::any_of(_states, [=](auto& state) { return state->skill_kind == kind; });
    }

    void ShowMarks(bool enemy) const {
        for (int type = 1; type <= skillTypes; ++type) {
            bool isRaised = _isForcedLater[type], isLowered = false;
            for (auto& state : _states)
                if (const OddsSkill skill(state->skill_kind); skill.way != OddsSkill::none && skill.Concerns(type))
                    (skill.way == OddsSkill::lowers ? isLowered : isRaised) = true;
            SpecialObject::SetProbabilityEffect(enemy, type, true, isRaised);
            SpecialObject::SetProbabilityEffect(enemy, type, false, isLowered);
        }
    }

private:
    using Row = std::array<int, skillTypes + 2>; // by type

    void Use(const Shared<SkillBase::SkillState>& state) {
        // Only a count that reaches exactly zero is spent. One that starts at zero goes negative
        // and stays in the list.
        if (--state->count == 0) _spent.push_back(state);
    }

    void Force(const Shared<SkillBase::SkillState>& state) {
        const int type = state->param0;
        if (type < 1 || type > skillTypes) return;
        // The first valid state wins and pays a use. Later ones keep theirs for another draw, but
        // still mark their type.
        if (_forced == 0) {
            _forced = type;
            Use(state);
        }
        _isForcedLater[type] |= state->count > 0;
    }

    void Add(const OddsSkill& skill, int type, int share) {
        switch (skill.way) {
        case OddsSkill::raises: _raise[type] += share; break;
        case OddsSkill::raisesAlways: _change[type] += share; break;
        case OddsSkill::lowers: _change[type] -= share; break;
        case OddsSkill::adds:
            if (skill.type == type) _add[type] += share + (_add[type] == 0 ? usualOdds : 0);
            break;
        case OddsSkill::none: break;
        }
    }

    template <class Odds> static Type Pick(int roll, Odds odds) {
        // Negative odds count as zero, so a type that was lowered too far cannot hand a part of
        // the roll back to the next one.
        for (int type = 1; type <= int(Type::Release); ++type)
            if ((roll -= std::max(0, odds(type))) < 0) return Type(type);
        return Type::None;
    }

    SkillBase::StateList& _states;
    SkillBase::StateList _spent;
    Row _raise{}, _add{}, _change{};
    std::array<bool, skillTypes + 1> _isForcedLater{};
    int _forced = 0;
};
} // namespace

Type CardDeck::SpecialCardDrawCheck(int special, bool enemy, bool start) {
    DrawingSide side(BattleScene::GetSkillState(enemy));
    if (!start) side.Prepare();
    Type drawn = side.Draw(special, SpecialCard::SpecialStateCheckAll(enemy));
    // This must come before `UseFor`: a release that is turned into no special card uses up no
    // raising skill.
    if (drawn == Type::Release && side.Has(SkillKind::PASSIVE_INVALIDRELEASE)) drawn = Type::None;
    if (!start) side.UseFor(drawn);
    side.RemoveSpent();
    side.ShowMarks(enemy);
    return drawn;
}

// For a card whose type is settled already: nothing is rolled, but the states are used up and the
// marks renewed as in a draw.
Type CardDeck::SpecialCardMarkCheck(const CardData& card, bool enemy, bool start) {
    DrawingSide side(BattleScene::GetSkillState(enemy));
    if (!start) {
        side.Prepare();
        side.UseFor(card.SpecialType());
    }
    side.RemoveSpent();
    side.ShowMarks(enemy);
    return card.SpecialType();
}

} // namespace Game
