/*
 * Counts a player's points up from the total before a match to the total after it. InitPointResult
 * must come first: it stores the end of the count and shows the start, and the routine then tweens
 * from whatever number is on display.
 */
#include "quest/result/ResultCupPointWindow.h"
#include "engine/data/Format.h"
#include "ui/sound/LoopSe.h"
#include "ui/sound/SEID.h"

namespace Game {
CLASS(ResultCupPointWindow)

void ResultCupPointWindow::InitPointResult(const QuestResultData& resultData) {
    _countsTo = resultData.beforeRankPoint + resultData.getRankPoint;
    _getPointText->text = Format("<color=#FFCF00FF>{0}pt</color>獲得", resultData.getRankPoint);
    UpdatePointDisplay(resultData.beforeRankPoint);
}

void ResultCupPointWindow::UpdatePointDisplay(int nowPoint) {
    _dispRankPoint = nowPoint;
    _totalPointText->text = Format("{0}pt", nowPoint);
}

Routine ResultCupPointWindow::CountDownPointResultRoutine() {
    // With nothing gained, or the end already on display, there is neither sound nor tween.
    if (_dispRankPoint == _countsTo) co_return;
    const LoopSe counting(SEID::GAUGE_UP);
    _pointTweener = Tween::Whole(Ref(this), "points", _dispRankPoint, _countsTo, _pointCountDownTime,
        [this](int64_t point) { UpdatePointDisplay(int(point)); });
    _pointTweener.SetEase(Ease::linear);
    co_await Until{[this] { return !_pointTweener.IsRunning(); }};
}

} // namespace Game
