#pragma once
#include "game/Call.h"
#include "game/Matches.h"

// Who comes to a match when no other player does: a neighbour, whom the computer plays. He is as strong as this player
// can just beat: each victory makes the next one a little stronger, each defeat twice as much weaker, so that everybody
// wins two of three, whatever he has and can. Only a promotion asks the same of everybody: no deck makes a rank easier.
namespace Rivals {
struct Rival {
    const Json& player;
    Json deck;
};
Rival Find(Call& call, const MatchMode& mode, const Json& match, int64_t deck);
void Learn(Player& player, const MatchMode& mode, int64_t id, Matches::Result result); // before it is booked
} // namespace Rivals
