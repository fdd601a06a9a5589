#pragma once
#include <string_view>
#include <vector>

namespace Game {

// An item that helps a skill up, out of the master settings.
struct SkillLevelUpItemSetting {
    int itemId = 0;
    std::vector<int> skillUpRateList;

    static std::vector<SkillLevelUpItemSetting> ListFromJson(std::string_view jsonText); // {"id": [rate, rate], ...}
};

} // namespace Game
