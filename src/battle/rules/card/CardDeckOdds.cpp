#include "battle/rules/card/CardDeck.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"

namespace Game {
namespace {
using Type = SpecialCard::SpecialCardType;
using SkillKind = SkillBase::SKILL_ID;

constexpr int skillTypes = 6; // of special cards, whose odds skills change; a release has its own
constexpr int usualOdds = 2000, releaseOdds = 5000, spreadStep = 100; // of 100000

// What a skill state does to the odds: of one type, or of all when `type` is 0.
struct OddsSkill {
    enum Way {
        none,
        raises, // used up only by what it helps to draw; the others by every draw
        adds,   // a roll of its own before the usual one
        raisesAlways,
        lowers
    } way = none;
    int type = 0;

    explicit OddsSkill(SkillKind kind) {
        static constexpr struct {
            SkillKind first;
            int count;
            Way way;
        } families[] = {
            {SkillKind::ACTIVE_PROBABILITYUP1, 7, raises},
            {SkillKind::ACTIVE_PROBABILITYADD1, 6, adds},
            {SkillKind::ACTIVE_PROBABILITYDOWN1, 7, lowers},
            {SkillKind::PASSIVE_PROBABILITYUP1, 7, raisesAlways},
            {SkillKind::PASSIVE_PROBABILITYDOWN1, 7, lowers},
        };
        for (auto& family : families)
            if (const int place = int(kind) - int(family.first); place >= 0 && place < family.count) {
                way = family.way;
                type = (place + 1) % 7;
            }
    }
    bool Concerns(int drawn) const { return type == 0 || type == drawn; }
    // Of what is meant for all, each type in turn gets a step, for as long as something is left.
    int Share(int param, int drawn) const {
        if (type != 0) return type == drawn ? param : 0;
        const int steps = std::max(0, (param + spreadStep - 1) / spreadStep);
        return (steps / skillTypes + (drawn <= steps % skillTypes)) * spreadStep;
    }
};

// The skill states of a side while it draws a card.
class DrawingSide {
public:
    explicit DrawingSide(SkillBase::StateList& states) : _states(states) {}

    // Reads the odds, and uses up the states that every draw does. The other player's own client has chosen the type
    // of a card that is known already.
    void Prepare(bool isKnown) {
        for (auto& state : _states) {
            const OddsSkill skill(state->skill_kind);
            if (state->skill_kind == SkillKind::PASSIVE_DECKSPECIAL) Force(state, isKnown);
            if (skill.way == OddsSkill::none) continue;
            for (int type = 1; type <= skillTypes; ++type) Add(skill, type, skill.Share(state->param0, type));
            if (skill.way != OddsSkill::raises) Use(state);
        }
    }

    Type Draw(int roll, bool mayRelease) const {
        if (_forced) return Type(_forced);
        const auto added =
            Pick(roll, [&](int type) { return _add[type] > 0 ? _add[type] + usualOdds + _change[type] : 0; });
        if (added != Type::None) return added;
        return Pick(roll, [&](int type) {
            if (type > skillTypes) return mayRelease ? releaseOdds : 0;
            return usualOdds + _raise[type] + _change[type];
        });
    }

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
        if (--state->count == 0) _spent.push_back(state);
    }

    void Force(const Shared<SkillBase::SkillState>& state, bool isKnown) {
        const int type = state->param0;
        if (type < 1 || type > skillTypes) return;
        if (!isKnown && _forced == 0) {
            _forced = type;
            Use(state);
        }
        _isForcedLater[type] |= isKnown || state->count > 0;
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
    if (!start) side.Prepare(false);
    Type drawn = side.Draw(special, SpecialCard::SpecialStateCheckAll(enemy));
    if (drawn == Type::Release && side.Has(SkillKind::PASSIVE_INVALIDRELEASE)) drawn = Type::None;
    if (!start) side.UseFor(drawn);
    side.RemoveSpent();
    side.ShowMarks(enemy);
    return drawn;
}

Type CardDeck::SpecialCardMarkCheck(const CardData& card, bool enemy, bool start) {
    DrawingSide side(BattleScene::GetSkillState(enemy));
    if (!start) {
        side.Prepare(true);
        side.UseFor(card.SpecialType());
    }
    side.RemoveSpent();
    side.ShowMarks(enemy);
    return card.SpecialType();
}

} // namespace Game
