/*
 * Writes the player's gold at once and lets the cost run to its new value. SetNeedMoneyMode
 * belongs before SetMoney, since ShowCost reads the mode when it picks the colour.
 */
#include "units/enhance/window/UnitTrainingMoneyWindow.h"
#include "engine/data/Format.h"
#include "engine/motion/Tween.h"
#include "units/enhance/window/UnitGrowthView.h"

namespace Game {
CLASS(UnitTrainingMoneyWindow)

void UnitTrainingMoneyWindow::SetMoney(
    int additionalMoney, int possessionMoney, bool instant, const std::string& strTitle) {
    _additionalMoneyTitleText->text = strTitle;
    _dispPossessionMoney = possessionMoney;
    _possessionMoneyNumText->text = Format("{0:#,0}", possessionMoney);
    if (instant) ShowCost(additionalMoney);
    Tween::Whole(Ref(this), "cost", _dispCostMoney, additionalMoney, instant ? 0 : 0.2f, [this](int64_t cost) {
        ShowCost(int(cost));
    }).SetEase(Ease::linear);
}

void UnitTrainingMoneyWindow::ShowCost(int cost) {
    constexpr Color lilac{0.85f, 0.81f, 1, 1};
    _dispCostMoney = cost;
    _additionalMoneyNumText->text = Format("{0:#,0}", cost);
    // Judged anew at each step: with 500 gold and a cost running to 800, the colour changes once
    // the figure passes 500.
    _possessionMoneyNumText->color = _needMoneyCheck && _dispPossessionMoney < cost ? UnitGrowthView::down : lilac;
}

} // namespace Game
