#pragma once
#include "units/enhance/window/UnitGrowthView.h"
#include "units/enhance/window/UnitTrainingMoneyWindow.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// The unit that is trained, above the list of those that could teach it: what the chosen ones make of it, and cost.
class UnitTrainingBaseUnitWindow : public Component {
public:
    FIELDS(Component, _baseUnitIcon, _unitNameText, _before, _after, _addExpNumText, _moneyWindow)

    void SetBaseUnit(const UserCharacterCardData& baseUnit, Action<> iconTapCallback);
    void SetNextExp(int addExp, bool instant);
    void SetMoney(int costMoney, int possessionMoney, bool instant);

private:
    void ShowExp(int addExp);

    Ref<UnitIcon> _baseUnitIcon;
    Ref<Text> _unitNameText, _addExpNumText;
    UnitGrowthView _before, _after;
    Ref<UnitTrainingMoneyWindow> _moneyWindow;
    int _dispAddExp = 0;
};

} // namespace Game
