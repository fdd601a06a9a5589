#pragma once
#include "server/records/units/SortType.h"
#include "server/records/units/UnitIconFilter.h"

namespace Game {
enum class DECK_TYPE : int;

// What the settings hold of the account. Another one begins without it.
struct AccountSetting {
    int currentQuestDeckIdx = 0, currentRankMatchDeckIdx = 0, currentEventMatchDeckIdx = 0;
    int currentNormalMatchDeckIdx = 0;
    DECK_TYPE currentDeckType{};

    // The newest of each kind that was shown.
    int prev_announce_id = 0, rankMatchResultId = 0;
    int rankMatchStartId = 10000;
    int cupMatchResultId = 0;
    int assistDeckIntroFlag = 0;
    bool operator==(const AccountSetting&) const = default;
};

// What the player chose on this device, and what it has shown already.
struct UserLocalSetting : AccountSetting {
    // For each list of units: its sort key, whether it runs upwards, and what it shows.
    SortType deckSettingSortType = SortType::UNIT_ATTRIBUTE;
    bool deckSettingSortOrder = true;
    UnitIconFilter deckSettingUnitFilter;
    SortType unitTrainingBaseUnitSortType = SortType::UNIT_ATTRIBUTE;
    bool unitTrainingBaseUnitSortOrder = true;
    UnitIconFilter unitTrainingBaseUnitFilter;
    SortType unitTrainingMaterialUnitSortType = SortType::UNIT_ATTRIBUTE;
    bool unitTrainingMaterialUnitSortOrder = true;
    UnitIconFilter unitTrainingMaterialUnitFilter;
    SortType skillUpBaseUnitSortType = SortType::UNIT_ATTRIBUTE;
    bool skillUpBaseUnitSortOrder = true;
    UnitIconFilter skillUpBaseUnitFilter;
    SortType skillUpMaterialUnitSortType = SortType::UNIT_LV_NOW; // its units have one colour
    bool skillUpMaterialUnitSortOrder = true;
    SortType evolutionBaseUnitSortType = SortType::UNIT_ATTRIBUTE;
    bool evolutionBaseUnitSortOrder = true;
    UnitIconFilter evolutionBaseUnitFilter;
    SortType sellUnitSortType = SortType::UNIT_ATTRIBUTE;
    bool sellUnitSortOrder = true;
    UnitIconFilter sellUnitFilter;
    SortType possessionUnitSortType = SortType::UNIT_ATTRIBUTE;
    bool possessionUnitSortOrder = true;
    UnitIconFilter possessionUnitFilter;
    SortType albumUnitSortType = SortType::UNIT_ATTRIBUTE;
    bool albumUnitSortOrder = true;
    UnitIconFilter albumUnitFilter;
    SortType supporterSortType = SortType::UNIT_ATTRIBUTE;
    bool supporterSortOrder = true;

    float bgm_volume = 1, se_volume = 1, voice_volume = 1; // 0 to 1
    bool pushNotification = true;

    // In the order in which the device keeps them.
    FIELDS(NoBase, currentQuestDeckIdx, currentRankMatchDeckIdx, currentEventMatchDeckIdx, currentNormalMatchDeckIdx,
        currentDeckType, deckSettingSortType, deckSettingSortOrder, deckSettingUnitFilter, unitTrainingBaseUnitSortType,
        unitTrainingBaseUnitSortOrder, unitTrainingBaseUnitFilter, unitTrainingMaterialUnitSortType,
        unitTrainingMaterialUnitSortOrder, unitTrainingMaterialUnitFilter, skillUpBaseUnitSortType,
        skillUpBaseUnitSortOrder, skillUpBaseUnitFilter, skillUpMaterialUnitSortType, skillUpMaterialUnitSortOrder,
        evolutionBaseUnitSortType, evolutionBaseUnitSortOrder, evolutionBaseUnitFilter, sellUnitSortType,
        sellUnitSortOrder, sellUnitFilter, possessionUnitSortType, possessionUnitSortOrder, possessionUnitFilter,
        albumUnitSortType, albumUnitSortOrder, albumUnitFilter, supporterSortType, supporterSortOrder, bgm_volume,
        se_volume, voice_volume, pushNotification, prev_announce_id, rankMatchResultId, rankMatchStartId,
        cupMatchResultId, assistDeckIntroFlag)
    bool operator==(const UserLocalSetting&) const = default;
};

} // namespace Game
