#pragma once
#include <array>
#include <cstddef>

namespace Game {

// How close a unit is to the player: levels 0 to 10, and the experience from each to the next.
struct FriendlyConst {
    static constexpr int MaxFriendlyLv = 10;
    static constexpr std::array<int, 11> _frinedlyLvNextExpTable{10, 20, 50, 100, 150, 200, 250, 300, 400, 500, 0};

    static int GetTotalExp(int lv, int exp); // of a level and what was gathered within it
    static int GetLvFromTotalExp(int totalExp);
    static int GetNowLvExp(int totalExp); // within its level
};

} // namespace Game
