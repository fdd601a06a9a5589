/*
 * Counts the chosen units by type, shows warnings about them, and hands over the display of the
 * proceeds as a callback.
 */
#include "units/enhance/window/SellLowerUnitConfirmDialog.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(SellLowerUnitConfirmDialog)

void SellLowerUnitConfirmDialog::SetSellUnit(const std::vector<int64_t>& selectedUIdList, int sellMoney) {
    const auto count = [&](UNIT_TYPE type) {
        return std::to_string(std::ranges::count_if(selectedUIdList, [type](int64_t id) {
            const auto unit = UserDataManager::Get()->GetUserCharacterData(id);
            // An id without a unit or without master data counts towards neither number, so the
            // two may add up to less than the choice.
            const auto* master = unit ? unit->GetMasterCharacterData() : nullptr;
            return master && master->unitType == type;
        }));
    };
    _sellContractorNumText->text = count(UNIT_TYPE::NORMAL_UNIT);
    _sellMaterialNumText->text = count(UNIT_TYPE::MATERIAL_UNIT);
    _warnings->Show(selectedUIdList);
    ShowOwned({this, [this, sellMoney] { _money.Show(sellMoney); }});
}

} // namespace Game
