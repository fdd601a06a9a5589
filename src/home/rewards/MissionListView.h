#pragma once
#include "home/rewards/MissionListContent.h"

namespace Game {

// The missions of one tab.
class MissionListView : public Component {
public:
    FIELDS(Component, _content, _missionListContentPrefab, _NoEventMission)

    void InitMissionList(const std::vector<MissionData>& missionList,
        const Action<const Ref<MissionListContent>&>& receiveButtonCallback, int currentTab);
    void ClearAllContents();
    const std::string& GetCompleteNumText() const { return _strCompleteNumText; } // how many of them are achieved

private:
    Ref<SceneObject> _content, _NoEventMission;
    Shared<Template> _missionListContentPrefab;
    std::string _strCompleteNumText;
};

} // namespace Game
