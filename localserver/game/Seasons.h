#pragma once
#include "game/Matches.h"

// What the calendar makes of the matches.
namespace Seasons {
enum Stage : int64_t { qualifier = 1, finals, results, between }; // "open_kind" of a cup

const Json* StageOf(const World& world, const Json& cup); // null before its first stage and after its last one
bool AreFinals(const World& world, const Json& cup); // a battle that ends in a pause belongs to the stage before it
bool IsListed(const World& world, const MatchMode& mode, const Json& match);  // a cup stays for its results
bool IsDecided(const World& world, const MatchMode& mode, const Json& match); // its ranking is the last one

// Sends what the player won in those that are decided; when the calendar was cut then, in all that will come again too.
void Close(Player& player, std::optional<time_t> cut = {});
Json History(const Player& player, const MatchMode& mode); // of these; the newest first
} // namespace Seasons
