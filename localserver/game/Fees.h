#pragma once
#include "game/Player.h"

// A battle is paid when it begins. But whoever is back at the login so soon, and has no end of it to tell, has hardly
// seen it: the answer that begins it was lost, or his game closed. He gets back what he paid.
namespace Fees {
enum Kind : int64_t { ap = 1, item, gold, stones }; // as quests name them

int64_t Held(const Player& player, int64_t kind, int64_t itemId);
void Pay(Player& player, int64_t kind, int64_t itemId, int64_t number);
void Settle(Player& player); // the battle that was begun has had its end
void GiveBack(Player& player);
} // namespace Fees
