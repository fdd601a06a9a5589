#pragma once
#include "quest/result/ResultCupPointWindow.h"
#include "ui/layout/HorizontalGauge.h"

namespace Game {

// The same for the class match, with the way to the next class.
class ResultRankPointWindow : public ResultCupPointWindow {
public:
    FIELDS(ResultCupPointWindow, _currentRankText, _winCountElement, _winCountText, _nextPointElement, _nextPointText,
        _nextPointGauge)

    void InitPointResult(const QuestResultData& resultData);

protected:
    void UpdatePointDisplay(int nowPoint) override;

private:
    Ref<Text> _currentRankText, _winCountText, _nextPointText;
    Ref<SceneObject> _winCountElement, _nextPointElement;
    Ref<HorizontalGauge> _nextPointGauge;
    int _goal = 0; // the points at which the next class is reached
};

} // namespace Game
