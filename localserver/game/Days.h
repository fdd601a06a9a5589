#pragma once
#include "game/Player.h"

namespace Days {
void Begin(Player& player); // at each login; the first one of a day counts
}
