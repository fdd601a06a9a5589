#pragma once
#include "units/enhance/window/SellMoneyView.h"
#include "units/enhance/window/UnitConsumeDialog.h"

namespace Game {

// The question before units are sold. It can be filled anew while it is open.
//
//     dialog->_unitLongTapCallback = Action(this, [this](const Ref<UnitIcon>& icon) { ... });
//     dialog->SetSellUnit(units, price);
//     dialog->OpenWindow(button->Object()->WorldPosition(), {this, [this](bool yes) { ... }});
class SellUnitConfirmDialog : public UnitConsumeDialog {
public:
    FIELDS(UnitConsumeDialog, _money)

    void SetSellUnit(const std::vector<int64_t>& selectedUIdList, int sellMoney);
    void SetCaption(const std::string& captionStr) { SetConfirmDialog(std::nullopt, captionStr); }

private:
    SellMoneyView _money;
};

} // namespace Game
