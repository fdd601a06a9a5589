/*
 * Turns a setting's JSON text into the list of items with their skill-up rates.
 */
#include "server/records/units/SkillLevelUpItemSetting.h"
#include "server/records/units/SettingItems.h"

namespace Game {

std::vector<SkillLevelUpItemSetting> SkillLevelUpItemSetting::ListFromJson(std::string_view jsonText) {
    return ItemsOfSetting<SkillLevelUpItemSetting>(jsonText, [](Value value) {
        std::vector<int> rates;
        // For example, {"5": [10, 20]} gives item 5 with the rates 10 and 20.
        for (Value rate : value) rates.push_back(int(rate.Integer()));
        return rates;
    });
}

} // namespace Game
