/*
 * Builds the rows of one tab out of the list of all missions, and keeps a text that tells how many
 * of them have reached their goal.
 */
#include "home/rewards/MissionListView.h"
#include "engine/data/Format.h"
#include "framework/util/Util.h"

namespace Game {
CLASS(MissionListView)

void MissionListView::ClearAllContents() {
    Kesh::Util::DestroyAllChildren(_content);
}

void MissionListView::InitMissionList(const std::vector<MissionData>& missionList,
    const Action<const Ref<MissionListContent>&>& receiveButtonCallback, int currentTab) {
    ClearAllContents();
    int place = -1, rows = 0, achieved = 0;
    for (auto& mission : missionList) {
        // Counted before the tab is checked, so that contentId is an index into the whole list,
        // where SelectMissionScene looks it up.
        ++place;
        if (mission.mission_type != currentTab) continue;
        const auto row = _missionListContentPrefab->Make<MissionListContent>(_content);
        row->SetMission(place, mission);
        if (mission.status == MissionListContent::achieved) row->receiveButtonCallback = receiveButtonCallback;
        ++rows;
        // Goes by the counts and not by the status, so a mission whose reward was taken still
        // counts.
        achieved += mission.mission_count == mission.mission_count_max;
    }
    _strCompleteNumText = Format("達成したミッション　　{0}/{1}", achieved, rows);
    _NoEventMission->SetActive(rows == 0);
}

} // namespace Game
