#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Routine.h"
#include "engine/text/Text.h"
#include "quest/result/QuestResultData.h"

namespace Game {

// The points that a match has brought, counted up from those before it.
class ResultCupPointWindow : public Component {
public:
    FIELDS(Component, _getPointText, _totalPointText, _pointCountDownTime)

    void InitPointResult(const QuestResultData& resultData);
    Routine CountDownPointResultRoutine();
    void SkipCountDownPoint() { _pointTweener.Complete(); }

protected:
    virtual void UpdatePointDisplay(int nowPoint);

    int _countsTo = 0;

private:
    Ref<Text> _getPointText, _totalPointText;
    float _pointCountDownTime = 1; // seconds
    int _dispRankPoint = 0;
    Tween _pointTweener;
};

} // namespace Game
