/*
 * Converts between a level with its own experience and one running total, by adding up the table's
 * steps.
 */
#include "server/masters/FriendlyConst.h"

namespace Game {

int FriendlyConst::GetTotalExp(int lv, int exp) {
    for (int level = 0; level < lv && level < MaxFriendlyLv; ++level) exp += _frinedlyLvNextExpTable[size_t(level)];
    return exp;
}

int FriendlyConst::GetLvFromTotalExp(int totalExp) {
    // A total of 35 passes 10 and 30 but not 80: level 2, with 5 gathered in it.
    int level = 0;
    while (level < MaxFriendlyLv && totalExp >= GetTotalExp(level + 1, 0)) ++level;
    return level;
}

int FriendlyConst::GetNowLvExp(int totalExp) {
    return totalExp - GetTotalExp(GetLvFromTotalExp(totalExp), 0);
}

} // namespace Game
