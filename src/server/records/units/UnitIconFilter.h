#pragma once
#include "engine/data/Fields.h"

namespace Game {
struct UnitIconStatus;

// Which units a list shows. The device keeps one for each list.
struct UnitIconFilter {
    static constexpr int RARITY_ALL = 30, ATTRIBUTE_ALL = 62; // those that a list offers: N to SSR, red to purple

    int rarityFilter = 0, attributeFilter = 0; // a bit for each that is shown; 0 shows all
    bool notLvMaxFilter = false, onlyLvOneFilter = false, onlyMaterialUnitFilter = false;
    bool notMaterialUnitFilter = false, notProtectedUnitFilter = false;
    FIELDS(NoBase, rarityFilter, attributeFilter, notLvMaxFilter, onlyLvOneFilter, onlyMaterialUnitFilter,
        notMaterialUnitFilter, notProtectedUnitFilter)
    bool operator==(const UnitIconFilter&) const = default;

    bool checkIconStatus(const UnitIconStatus& stat) const; // it is shown
};

} // namespace Game
