/*
 * Gathers reasons to keep units over the whole selection and shows a text for each reason found.
 * One unit is enough to raise a warning, and one unit can raise several.
 */
#include "units/enhance/window/UnitWarnings.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/requests/UserDataManager.h"

#include <algorithm>

namespace Game {
CLASS(UnitWarnings)

void UnitWarnings::Show(const std::vector<int64_t>& selectedUIdList) {
    bool isRare = false, isTrained = false, isEvolved = false, isTaught = false;
    for (const int64_t id : selectedUIdList) {
        const auto unit = UserDataManager::Get()->GetUserCharacterData(id);
        const auto* master = unit ? unit->GetMasterCharacterData() : nullptr;
        // Units that can't be found raise no warning.
        if (!master) continue;
        // SR itself already counts as rare.
        isRare = isRare || master->rarity >= RARITY::SR;
        isTrained = isTrained || unit->unitLv() > 1;
        isEvolved = isEvolved || master->evolutionLv > 0; // which begins at level 1 again
        // A single skill above level 1 is enough.
        isTaught = isTaught || std::ranges::any_of(unit->skillLv, [](int level) { return level > 1; });
    }
    _rarityWarningText->Object()->SetActive(isRare);
    _lv1WarningText->Object()->SetActive(isTrained);
    _evolvedWarningText->Object()->SetActive(isEvolved);
    _taughtWarningText->Object()->SetActive(isTaught);
    // With no reason left, as for an empty selection, the whole panel is hidden.
    Object()->SetActive(isRare || isTrained || isEvolved || isTaught);
}

} // namespace Game
