#pragma once

namespace Game {

// A unit's values at one level.
struct UnitStatus {
    int unitSpecId = 0, lv = 0, hpMax = 0, atk = 0;
};

} // namespace Game
