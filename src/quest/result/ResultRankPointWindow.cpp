/*
 * Adds rank, winning streak and the way to the next class to the point count of its base. The
 * base's InitPointResult is not virtual, so this one has to be called through this type.
 */
#include "quest/result/ResultRankPointWindow.h"
#include "engine/data/Format.h"
#include "match/widgets/ClassName.h"

namespace Game {
CLASS(ResultRankPointWindow)

void ResultRankPointWindow::InitPointResult(const QuestResultData& resultData) {
    const int rank = resultData.beforeRank, group = resultData.beforeGroup;
    // Comes before the base's InitPointResult, which already calls the override below, and that
    // reads the goal.
    _goal = resultData.beforeRankPoint + resultData.beforeNextPoint;
    _currentRankText->text = "現在：" + ClassName(rank, group);
    _winCountElement->SetActive(resultData.continuationWin > 1);
    _winCountText->text = Format("<color=#FF5A5AFF>{0}</color>連勝中", resultData.continuationWin);
    _nextPointElement->SetActive(rank > 1);
    ResultCupPointWindow::InitPointResult(resultData);
    // This also moves the count's start to its end, so the routine returns at once.
    if (group <= 0) UpdatePointDisplay(_countsTo); // without a class there is nothing to count
}

void ResultRankPointWindow::UpdatePointDisplay(int nowPoint) {
    ResultCupPointWindow::UpdatePointDisplay(nowPoint);
    _nextPointText->text = Format("残り<color=#FFCF00FF>{0}pt</color>獲得で昇格", std::max(0, _goal - nowPoint));
    // Points past the goal are capped: 120 of 100 leaves 0 missing and a full gauge.
    _nextPointGauge->SetGaugeRatio(_goal < 1 ? 0 : float(std::min(nowPoint, _goal)) / float(_goal));
}

} // namespace Game
