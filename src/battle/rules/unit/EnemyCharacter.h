#pragma once
#include "battle/rules/unit/DeckCharacter.h"

namespace Game {

// A unit of the opponent's side.
class EnemyCharacter : public DeckCharacter {
public:
    EnemyCharacter() : DeckCharacter(true) {}
    static void AddComboList(int monster_id, int damage, bool is_cutin); // a circle joins the opponent's chain
};

} // namespace Game
