#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/records/home/MissionListData.h"
#include "ui/button/PushZoomButton.h"

namespace Game {
class HorizontalGauge;

// A mission or an achievement: what there is to do, how far the player is, and what waits at the end.
class MissionListContent : public Component {
public:
    FIELDS(Component, _itemIconContainer, _itemCaptionTMP, _itemRuleTMP, _itemNumTMP, _itemRemainDayTMP, _itemNumText,
        _objComplete, _objReceiveEnable, _objTouchBlocker, _completeGauge, _buttonReceive, _itemIconPrefab,
        _unitIconPrefab)

    enum Status : int { underWay = 1, achieved = 2, done = 3 }; // achieved: the reward waits

    void SetMission(int contentId, const MissionData& mission);
    int contentId = 0; // its place in the list of all missions
    Action<const Ref<MissionListContent>&> receiveButtonCallback;

    void OnBegin() override;
    void OnFrame() override;

private:
    void SetCaption(const std::string& message);
    void SetStatus(int status);

    Ref<SceneObject> _itemIconContainer;
    Ref<Text> _itemCaptionTMP, _itemRuleTMP; // the first line of the message, and what follows it
    Ref<Text> _itemNumTMP, _itemRemainDayTMP;
    Ref<Text> _itemNumText; // how much the reward is
    Ref<SceneObject> _objComplete, _objReceiveEnable, _objTouchBlocker;
    Ref<HorizontalGauge> _completeGauge;
    Ref<PushZoomButton> _buttonReceive;
    Shared<Template> _itemIconPrefab, _unitIconPrefab;
    std::optional<Clock::Time> _end; // of a mission that is under way
};

} // namespace Game
