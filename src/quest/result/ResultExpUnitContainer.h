#pragma once
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "server/records/quest/QuestEndData.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// One who fought, and how close it is to the player.
class ResultExpUnitContainer : public Component {
public:
    FIELDS(Component, _unitIcon, _friendlyView, _heart, _lvText, _friendlyExpNumText, _friendlyMax, _friendlyLvUp)

    void SetUnit(const UserCharacterCardData& userChara, const DeckFriendlyDataResponse* friendly); // null: unknown
    void CountDownFriendly(float countDownTime); // from what it was to what it is
    void SkipCountDownFriendly() { _friendlyTweener.Complete(); }

private:
    void SetFriendlyExp(int totalExp);

    Ref<UnitIcon> _unitIcon;
    Ref<SceneObject> _friendlyView; // all that tells of it
    Ref<SceneObject> _heart, _friendlyMax, _friendlyLvUp;
    Ref<Text> _lvText, _friendlyExpNumText;

    int _calcFriendlyExp = 0, _targetFriendlyExp = 0, _lastFriendlyLv = 0;
    Tween _friendlyTweener;
};

} // namespace Game
