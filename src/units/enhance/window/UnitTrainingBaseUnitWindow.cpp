/*
 * Shows the unit before and after the experience that the chosen material would add, and lets that
 * amount run to its new value. ShowExp draws every step from the status kept in the icon, so
 * SetBaseUnit has to come first.
 */
#include "units/enhance/window/UnitTrainingBaseUnitWindow.h"
#include "engine/data/Format.h"
#include "engine/motion/Tween.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(UnitTrainingBaseUnitWindow)

void UnitTrainingBaseUnitWindow::SetBaseUnit(const UserCharacterCardData& baseUnit, Action<> iconTapCallback) {
    _baseUnitIcon->SetStatus(baseUnit);
    _baseUnitIcon->InitIcon();
    _baseUnitIcon->Object()->Get<PushZoomButton>()->onClickAction =
        SoundUISE::With(SEID::CANCEL, std::move(iconTapCallback));
    _baseUnitIcon->SetDefaultLongTapUnitDetail();
    _unitNameText->text = baseUnit.GetMasterCharacterData()->unitName;
    ShowExp(0);
}

void UnitTrainingBaseUnitWindow::SetNextExp(int addExp, bool instant) {
    // Moves the shown amount to the target first, so the tween below then runs from the target to
    // itself.
    if (instant) ShowExp(addExp);
    Tween::Whole(Ref(this), "exp", _dispAddExp, addExp, instant ? 0 : 0.2f, [this](int64_t exp) {
        ShowExp(int(exp));
    }).SetEase(Ease::linear);
}

void UnitTrainingBaseUnitWindow::ShowExp(int addExp) {
    // Remembered at each step: if a run from 100 to 300 is at 180 when a new choice comes, the
    // next one starts from 180.
    _dispAddExp = addExp;
    _addExpNumText->text = Format("+{0:#,0}", addExp);
    const auto& unit = _baseUnitIcon->Status;
    if (const auto* master = unit.GetMasterCharacterData()) {
        _before.Show(*master, unit.exp, unit.exp);
        _after.Show(*master, unit.exp + addExp, unit.exp);
    }
}

void UnitTrainingBaseUnitWindow::SetMoney(int costMoney, int possessionMoney, bool instant) {
    _moneyWindow->SetNeedMoneyMode(true);
    _moneyWindow->SetMoney(costMoney, possessionMoney, instant, "強化に必要なゴールド");
}

} // namespace Game
