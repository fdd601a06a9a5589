#pragma once
#include "game/Player.h"

// Whatever a player does, the calendar comes first: GameServer sees to it.
namespace Days {
void Follow(World& world);  // to the day and the round that the clock shows
void Begin(Player& player); // the first time on a day: with the login, or when the player plays past midnight
} // namespace Days
