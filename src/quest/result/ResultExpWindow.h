#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Routine.h"
#include "engine/text/Text.h"
#include "quest/result/QuestResultData.h"
#include "ui/layout/HorizontalGauge.h"
#include "units/item/RewardShow.h"

namespace Game {
class ResultExpUnitContainer;

// The player's experience, the rewards of a quest, and how close those are who fought.
class ResultExpWindow : public Component {
public:
    FIELDS(Component, _userLvNowText, _userLvMaxText, _userGetExpNumText, _userNextExpNumText, _userExpGauge,
        _rewardWindow, _rewards, _friendlyWindow, _unitContainers, _expCountDownTime, _friendlyCountDownTime)

    void SetResult(const QuestResultData& resultData); // as it was before the battle
    void OpenRewards() { _rewards->Open(); }

    // Counts what is missing to the next level, which needs `nextExp` in all. When nothing is missing any more, the
    // level becomes `targetLv`, if that is not 0.
    Routine CountDownExpRoutine(int startExp, int targetExp, int nextExp, int targetLv);
    void SkipCountDownExp() { _expTweener.Complete(); }
    Routine CountDownFriendlyRoutine(); // all units at once
    void SkipCountDownFriendly();

private:
    void SetUnit(const QuestResultData& resultData);
    void UpdateExp(int rest);

    Ref<Text> _userLvNowText, _userLvMaxText, _userGetExpNumText, _userNextExpNumText;
    Ref<HorizontalGauge> _userExpGauge;
    Ref<SceneObject> _rewardWindow, _friendlyWindow;
    Ref<RewardShow> _rewards;
    std::vector<Ref<ResultExpUnitContainer>> _unitContainers; // by their places in the deck
    float _expCountDownTime = 3, _friendlyCountDownTime = 2;  // seconds

    int _dispExpNext = 0; // the gauge's full scale
    Tween _expTweener, _friendlyTweener;
};

} // namespace Game
