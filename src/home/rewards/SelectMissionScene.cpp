/*
 * Shows the missions of the open tab, with a badge on each tab for rewards that wait, and lets the
 * player take one or all of them. _missions is the list that the rows were made from, and a row
 * finds its mission there by index. A reward goes from the tap to the server and back to
 * OnAnswered, which marks it as done in the local list at once and then loads a newer one.
 * RefreshMissionList is the one place where rows, badges and the button for all are brought up to
 * date.
 */
#include "home/rewards/SelectMissionScene.h"
#include "engine/data/TextTools.h"
#include "engine/input/Release.h"
#include "home/rewards/MissionListView.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "server/requests/UserDataManager.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/small/InfomationBadge.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(SelectMissionScene)
SCREEN(SelectMissionSceneTask)

void SelectMissionScene::OnStart() {
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonReturn->onClickAction = _backButtonAction;
    _buttonAll->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &SelectMissionScene::ReceiveAll});
    // The tab can change before a first list has come. Nothing is drawn then, as the end of the
    // load does it for whichever tab is open.
    _tabs->onChange = {this, [this](int) {
                           if (_missions) RefreshMissionList();
                       }};
    _tabs->Open(GetNowSceneStackData<SelectMissionSceneStack>()->_nStartType);
    _buttonAll->Enable(false);
    StartRoutine(OpenList());
}

// ---- the list

// The loading screen stays until the first one is there. Later the player goes on while a newer one comes.
Routine SelectMissionScene::OpenList() {
    co_await ReloadMissionListCoroutine();
    task()->ReadyEnd();
}

// missionListData serves the achievement tab too, so both requests have to be over before it is
// read.
Routine SelectMissionScene::ReloadMissionListCoroutine() {
    co_await UserDataManager::Get()->RequestMissionList(nullptr);
    co_await UserDataManager::Get()->RequestAchievementList(nullptr);
    HomeSceneBaseTask::RewardList rewards;
    for (auto& mission : UserDataManager::Get()->missionListData->missionDataList)
        rewards.push_back({mission.item_type, mission.item_id, mission.item_num});
    co_await task()->LoadItemTypeListImageCoroutine(std::move(rewards));
    co_await Release(_itemListView->Object());
    // Set after the last wait and right before the rows are made. Until then a tap on an old row
    // must still find its mission in the old list.
    _missions = UserDataManager::Get()->missionListData;
    RefreshMissionList();
}

void SelectMissionScene::RefreshMissionList() {
    const auto& missions = _missions->missionDataList;
    _itemListView->InitMissionList(missions, {this, &SelectMissionScene::OnTapRecieveMissionReward}, _tabs->OpenTab());
    _textMissionNum->text = _itemListView->GetCompleteNumText();
    // Tabs are numbered from 1, so badge 0 belongs to tab 1. The button for all follows the open
    // tab alone: with two rewards waiting in tab 1 and none in tab 2, it is on in the first and
    // off in the second.
    for (size_t i = 0; i < _objInformationBadge.size(); ++i) {
        const int tab = int(i) + 1;
        const auto waiting = std::ranges::count_if(missions, [tab](const MissionData& mission) {
            return mission.mission_type == tab && mission.status == MissionListContent::achieved;
        });
        _objInformationBadge[i]->SetBadgeNumber(int(waiting));
        if (tab == _tabs->OpenTab()) _buttonAll->Enable(waiting > 0);
    }
}

// ---- the rewards

void SelectMissionScene::OnTapRecieveMissionReward(const Ref<MissionListContent>& row) {
    SoundUISE::PlaySe(SEID::DECIDE);
    const auto player = UserDataManager::Get();
    // contentId counts through the missions of all tabs, not just the rows on show.
    const MissionData& mission = _missions->missionDataList.at(size_t(row->contentId));
    const int64_t id = TextTools::ToNumber<int64_t>(mission.user_mission_id).value_or(0); // the server refuses 0
    // The id is copied into the callback, because mission refers into _missions, which a reload
    // can replace before the answer comes. The count is 1, as one reward was asked for.
    const ServerApiCallback answered(
        this, [this, taken = mission.user_mission_id](auto& call) { OnAnswered(call->ClientCode(), 1, taken); });
    StartRoutine(_tabs->OpenTab() == achievementTab ? player->RequestGetAchievementReward(id, answered)
                                                    : player->RequestGetMissionReward(id, answered));
}

void SelectMissionScene::ReceiveAll() {
    const auto player = UserDataManager::Get();
    // The empty id tells MarkAsDone to take the whole tab. An answer without data counts as no
    // reward, which leads to the notice that nothing was received.
    const ServerApiCallback answered(this, [this](auto& call) {
        const auto* reply = call->template Data<MissionAllRewardDataResponse>();
        OnAnswered(call->ClientCode(), reply ? reply->reward_num : 0, "");
    });
    StartRoutine(_tabs->OpenTab() == achievementTab ? player->RequestGetAchievementAllReward(answered)
                                                    : player->RequestGetMissionAllReward(_tabs->OpenTab(), answered));
}

// Success takes both code "0" and a reward. Code "0" with no reward shows the refusal, yet still
// loads the list again. With another code the list stays as it is, since nothing was taken.
void SelectMissionScene::OnAnswered(std::string_view clientCode, int reward_num, const std::string& taken) {
    const bool isFull = clientCode == "302";
    if (clientCode == "0" && reward_num != 0)
        CommonDialog("報酬", "報酬を受け取りました");
    else
        CommonDialog("<color=yellow>※注意※</color>",
            isFull ? "受け取れませんでした。\n持てる数がいっぱいです。" : "受け取れませんでした。");
    if (clientCode != "0")
        return Kesh::Log::Info(isFull ? "所持枠がいっぱいです。" : "その他のエラー\n\nエラーコード:{0}", clientCode);
    if (reward_num != 0) MarkAsDone(taken);
    StartRoutine(UserDataManager::Get()->RequestUserInfo(nullptr)); // the details of a thing tell how many he has
    ReloadMissionList();
}

// The player can take the next reward at once. One that found no room comes back with the newer list.
void SelectMissionScene::MarkAsDone(const std::string& taken) {
    // The change is made in a copy, which is then stored in UserDataManager, so that both hold the
    // same list until the reload is through.
    std::vector<MissionData> missions = _missions->missionDataList;
    for (auto& mission : missions)
        if (mission.mission_type == _tabs->OpenTab() && mission.status == MissionListContent::achieved &&
            (taken.empty() || mission.user_mission_id == taken))
            mission.status = MissionListContent::done;
    auto& kept = UserDataManager::Get()->missionListData;
    kept.Set(&MissionListData::missionDataList, std::move(missions));
    // RefreshMissionList reads _missions and not UserDataManager, so without this the old status
    // would be drawn again.
    _missions = kept;
    RefreshMissionList();
}

void SelectMissionScene::CommonDialog(const std::string& strTitle, const std::string& strCaption) {
    OpenNotice(strTitle, strCaption)->SetAnswers("OK");
}

} // namespace Game
