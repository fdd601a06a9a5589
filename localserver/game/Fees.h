#pragma once
#include "game/Player.h"

// A battle is paid when it begins. A player who logs in again soon after, and has no result of it to tell, gets back
// what he paid: an answer was lost, or his game has closed.
namespace Fees {
enum Kind : int64_t { ap = 1, item, gold, stones }; // as quests name them

int64_t Held(const Player& player, int64_t kind, int64_t itemId);
void Pay(Player& player, int64_t kind, int64_t itemId, int64_t number);
void Settle(Player& player); // the battle that was begun has had its end
void GiveBack(Player& player);
} // namespace Fees
