#pragma once
#include "game/Player.h"

namespace Goals {
void BeginAnew(Player& player); // those of a day or month that is over; what was earned there goes into the present box
}
