#pragma once
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

#include <vector>

class AssetResourceManager;

namespace Game {
class DeckCharacter;

// The rules of the special cards: what they do to a position of the field, and for how long. Each unit keeps the states
// that lie on its own position. `enemy` is the side as this player sees it, `pos` a position from 0 to 4.
class SpecialCard {
public:
    static constexpr int places = 5; // of each side

    enum class SpecialCardType : int {
        None,
        Bomb,
        Poison,
        Wall,
        Trap,
        AttackUp,
        AttackDown,
        Release,
        InvalidHeal, // these two are icons at an HP bar, no cards
        InvalidRelease
    };

    struct SpecialCardParam {
        SpecialCardType type = SpecialCardType::None;
        int count = 0; // of the cards of this type in a completed circle
    };

    struct SpecialCardState {
        SpecialCardType type = SpecialCardType::None;
        int count = 0;       // how often it still ticks, blocks or weakens
        int effect = 0;      // its damage; for AttackDown the number of cards that made it
        bool invoke = false; // it has acted
        bool remove = false; // it is spent
    };
    using StateList = std::vector<Shared<SpecialCardState>>;
    using ParamList = std::vector<Shared<SpecialCardParam>>;

    // ---- questions; both lists are null where no unit stands
    static ParamList* GetSpecialParamList(int pos, bool enemy);
    static StateList* GetSpecialStateList(int pos, bool enemy);
    static bool SpecialStateCheck(int pos, SpecialCardType stype, bool enemy); // one of this type has acted
    static bool SpecialStateCheckAll(bool enemy);                              // the side suffers from anything
    static double SpecialStateEffectCheck(int pos, bool up, bool enemy);       // the factor of the unit's attack
    static double LastingEffect(int pos, bool up, bool enemy);                 // without the cards in its circle

    // ---- what happens to the states
    static void SpecialStateMoveCheck(Ref<DeckCharacter> character); // a card was placed on the unit
    static void SpecialStateReleaseCheck(int pos, bool enemy); // its circle is complete: these three, in this order
    static void SpecialStateAttackCheck(int pos, bool enemy);
    static void SpecialAttackCheck(int pos, bool enemy); // unless a wall has stopped it
    static void SpecialStateRemoveCheck(bool enemy);     // after all that

    // ---- what is seen of them; `anime` is a step of the effect, below 1 hides it
    static void Load(AssetResourceManager& assets);
    static void SpecialCardAnim(SpecialCardType stype, bool enemy, Action<> end);
    static void BombSet(int pos, bool enemy, int anime, Action<> end);
    static void AttackWall(int pos, bool enemy, int anime, Action<> end, bool sound);
    static void AttackTrap(int pos, bool enemy, int anime, Action<> end);
    static void AttackRefresh(int pos, bool enemy, int anime, Action<> end);
};

} // namespace Game
