#pragma once

namespace Game {

// What a list of units is sorted by. The device keeps the choice for each list, as a number: a new one goes to the end.
enum class SortType : int {
    NONE,
    PLAYER_LV,
    UNIT_LV_NOW,
    UNIT_LV_MAX,
    UNIT_HP,
    UNIT_ATK,
    UNIT_COST,
    UNIT_ATTRIBUTE,
    UNIT_RARITY,
    UNIT_SPEC_ID,
    UNIT_UNIQUE_ID,
    UNIT_ALBUM_ID,
    IS_FRIEND
};

} // namespace Game
