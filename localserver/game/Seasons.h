#pragma once
#include "game/Matches.h"

// What the calendar makes of the matches.
namespace Seasons {
enum Stage : int64_t { qualifier = 1, finals, results, between }; // "open_kind" of a cup

const Json* StageOf(const World& world, const Json& cup); // null before its first stage and after its last one
bool AreFinals(const World& world, const Json& cup); // a battle that ends in a pause belongs to the stage before it
bool IsListed(const World& world, const MatchMode& mode, const Json& match);  // a cup stays for its results
bool IsDecided(const World& world, const MatchMode& mode, const Json& match); // its ranking is the last one

void Close(Player& player); // sends what the player won in those that are decided
// The same matches come again, so many days later. Those of the last round end.
void BeginNewRound(World& world, int64_t days);
Json History(const Player& player, const MatchMode& mode); // of those that were closed; the newest first
} // namespace Seasons
