#pragma once
#include <array>

namespace Game {

struct TrainingConst {
    static constexpr int MaxMaterialUnitNum = 10;
    static constexpr float MaterialExpDivision = 3.0f; // a material passes on this part of its own experience

    // The experience at which each level begins, from level 1: steps of 20 more up to level 40, of 45 more from there.
    static constexpr std::array<int, 99> _unitLvExpTable = [] {
        std::array<int, 99> table{};
        for (int i = 1; i < 99; ++i) table[i] = table[i - 1] + (i < 40 ? 20 * i : 45 * i - 975);
        return table;
    }();
};

struct UnitSellConst {
    static constexpr int MaxSellUnitNum = 20;
};

} // namespace Game
