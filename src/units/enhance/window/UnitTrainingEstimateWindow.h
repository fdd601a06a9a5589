#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/LayoutFile.h"
#include "server/records/units/UnitIconStatus.h"
#include "units/enhance/window/UnitGrowthView.h"
#include "units/enhance/window/UnitTrainingMoneyWindow.h"

namespace Game {

// What a training makes of a unit. Afterwards the same window runs the experience up to where it has come.
class UnitTrainingEstimateWindow : public Component {
public:
    FIELDS(Component, _before, _after, _lvUpContainer, _lvUpObject, _moneyWindow)

    void SetEstimateStatus(const UnitIconStatus& baseUnit, int addExp);
    void SetMoney(int costMoney, int possessionMoney);

    // The unit is as it was before.
    void SetTrainingResult(const UnitIconStatus& baseUnit, int addExp, Action<> completedCallback);
    void SkipTrainingResult() { _progressTweener.Complete(); }

    void OnDisabled() override { StopGaugeSound(); }

private:
    void ShowProgress(int exp);
    void StopGaugeSound();

    UnitGrowthView _before, _after;
    Ref<SceneObject> _lvUpContainer;
    Shared<Template> _lvUpObject; // springs up at each new level
    Ref<UnitTrainingMoneyWindow> _moneyWindow;
    UnitIconStatus _baseUnit;
    int _lastLv = 0;
    int _gaugeSeSerial = -1, _levelSeSerial = -1;
    Tween _progressTweener;
};

} // namespace Game
