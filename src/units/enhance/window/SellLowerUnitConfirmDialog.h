#pragma once
#include "ui/dialog/CommonConfirmDialog.h"
#include "units/enhance/window/SellMoneyView.h"
#include "units/enhance/window/UnitWarnings.h"

namespace Game {

// The question before all common units are sold at once: only how many they are.
class SellLowerUnitConfirmDialog : public CommonConfirmDialog {
public:
    FIELDS(CommonConfirmDialog, _sellContractorNumText, _sellMaterialNumText, _warnings, _money)

    void SetSellUnit(const std::vector<int64_t>& selectedUIdList, int sellMoney);

private:
    Ref<Text> _sellContractorNumText, _sellMaterialNumText;
    Ref<UnitWarnings> _warnings;
    SellMoneyView _money;
};

} // namespace Game
