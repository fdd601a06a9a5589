#pragma once
#include "game/Player.h"

// How units grow. The client works out the same numbers.
namespace Growth {
constexpr int64_t highestLevel = 99;
int64_t ExperienceAt(int64_t level); // in all, from level 1 on
int64_t LevelOf(int64_t experience, int64_t highest);

struct Strength {
    int64_t hp, attack;
};
Strength At(const Json& kind, int64_t level);

// A player is friends with a character, whichever of its units stands in the deck.
Json Friendship(const Player& player, int64_t character); // level, points within it, points still missing
Json RaiseFriendship(Player& player, int64_t deckKind, int64_t deckNumber, int64_t points); // one row for each unit
} // namespace Growth
