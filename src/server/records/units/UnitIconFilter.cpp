/*
 * Tests one unit against a list's filter, the values in its status first; the master record is
 * looked up only when a filter on materials is set.
 */
#include "server/records/units/UnitIconFilter.h"
#include "server/records/units/UnitIconStatus.h"

namespace Game {

bool UnitIconFilter::checkIconStatus(const UnitIconStatus& stat) const {
    const auto passes = [](int filter, int value) {
        // A filter of 62 has bits 1 to 5 set, so 5 passes and 0 does not. The range is tested
        // first because a shift by a negative number or by 32 and more is undefined.
        return filter == 0 || (value >= 0 && value < 32 && filter >> value & 1);
    };
    if (!passes(attributeFilter, int(stat.attribute)) || !passes(rarityFilter, int(stat.rarity))) return false;
    if (notLvMaxFilter && stat.lvNow == stat.lvMax) return false;
    if (onlyLvOneFilter && stat.lvNow > 1) return false;
    if (!onlyMaterialUnitFilter && !notMaterialUnitFilter) return true;
    auto* master = stat.GetMasterCharacterData();
    const bool isMaterial = master && master->unitType == UNIT_TYPE::MATERIAL_UNIT;
    // With both filters set nothing passes. A unit without a master record counts as no material.
    return isMaterial ? !notMaterialUnitFilter : !onlyMaterialUnitFilter;
}

} // namespace Game
