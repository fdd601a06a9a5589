#pragma once
#include "game/Call.h"
#include "game/Matches.h"

// Finds an opponent when no other player comes: a neighbour, whom the computer plays. He is as strong as this player
// can just beat. Each victory makes the next one a little stronger, each defeat twice as much weaker: so everybody wins
// two of three, whatever units he has. Only a promotion asks the same of everybody: no deck makes a rank easier.
namespace Rivals {
struct Rival {
    const Json& player;
    Json deck;
};
Rival Find(Call& call, const MatchMode& mode, const Json& match, int64_t deck);
void Learn(Player& player, const MatchMode& mode, int64_t id, Matches::Result result); // before it is booked
} // namespace Rivals
