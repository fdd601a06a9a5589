#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/text/Text.h"
#include "server/records/home/MissionListData.h"
#include "ui/button/PushZoomButton.h"
#include "ui/button/TabBar.h"

namespace Game {
class InfomationBadge;
class MissionListContent;
class MissionListView;

// What there is to do, in two tabs of missions and one of achievements, and the rewards for it.
class SelectMissionScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonReturn, _tabs, _objInformationBadge, _textMissionNum, _buttonAll, _itemListView)

    void ReloadMissionList() { StartRoutine(ReloadMissionListCoroutine()); }
    void OnStart() override;

private:
    static constexpr int achievementTab = 3;
    Routine OpenList();
    Routine ReloadMissionListCoroutine();
    void RefreshMissionList();

    // ---- the rewards
    void OnTapRecieveMissionReward(const Ref<MissionListContent>& row);
    void ReceiveAll(); // of the open tab
    void OnAnswered(std::string_view clientCode, int reward_num, const std::string& taken);
    void MarkAsDone(const std::string& taken); // the mission's id; none: all of the open tab
    void CommonDialog(const std::string& strTitle, const std::string& strCaption);

    Ref<PushZoomButton> _buttonReturn, _buttonAll;
    Ref<TabBar> _tabs;
    std::vector<Ref<InfomationBadge>> _objInformationBadge;
    Ref<Text> _textMissionNum;
    Ref<MissionListView> _itemListView;

    Shared<MissionListData> _missions; // that are shown; none before the server has answered
};

} // namespace Game
