/*
 * Shows the units to be sold, then opens with a callback that displays the proceeds.
 */
#include "units/enhance/window/SellUnitConfirmDialog.h"

namespace Game {
CLASS(SellUnitConfirmDialog)

void SellUnitConfirmDialog::SetSellUnit(const std::vector<int64_t>& selectedUIdList, int sellMoney) {
    ShowUnits(selectedUIdList);
    ShowOwned({this, [this, sellMoney] { _money.Show(sellMoney); }});
}

} // namespace Game
