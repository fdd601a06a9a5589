#pragma once
#include "battle/rules/unit/DeckCharacter.h"

namespace Game {

// A unit of the opponent's side.
class EnemyCharacter : public DeckCharacter {
public:
    EnemyCharacter() : DeckCharacter(true) {}
};

} // namespace Game
