#pragma once
#include "battle/rules/unit/DeckCharacter.h"

namespace Game {

// A unit of the opponent's side.
class EnemyCharacter : public DeckCharacter {
public:
    static constexpr int comboTimerWait = 3000; // how long a chain stays open, in milliseconds

    EnemyCharacter() : DeckCharacter(true) {}
    static void AddComboList(int monster_id, int damage, bool is_cutin); // a circle joins the opponent's chain

private:
    static Routine pollingTimer(); // announces the chain when it has closed
};

} // namespace Game
