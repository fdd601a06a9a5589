#pragma once
#include "engine/data/Fields.h"

namespace Game {

// Which units a list shows. The device keeps one for each list.
struct UnitIconFilter {
    int rarityFilter = 0, attributeFilter = 0; // a bit for each that is shown; 0 shows all
    bool notLvMaxFilter = false, onlyLvOneFilter = false, onlyMaterialUnitFilter = false;
    bool notMaterialUnitFilter = false, notProtectedUnitFilter = false;
    FIELDS(NoBase, rarityFilter, attributeFilter, notLvMaxFilter, onlyLvOneFilter, onlyMaterialUnitFilter,
        notMaterialUnitFilter, notProtectedUnitFilter)
};

} // namespace Game
