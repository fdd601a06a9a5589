#include "home/rewards/SelectMissionScene.h"
#include "engine/data/TextTools.h"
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
    _tabs->onChange = {this, [this](int) {
                           if (_missions) RefreshMissionList();
                       }};
    _tabs->Open(GetNowSceneStackData<SelectMissionSceneStack>()->_nStartType);
    ReloadMissionList();
}

// ---- the list

Routine SelectMissionScene::ReloadMissionListCoroutine() {
    bListUpdate = true;
    _buttonAll->Enable(false);
    co_await UserDataManager::Get()->RequestMissionList(nullptr);
    co_await UserDataManager::Get()->RequestAchievementList(nullptr);
    const Shared<MissionListData> missions = UserDataManager::Get()->missionListData;

    HomeSceneBaseTask::RewardList rewards;
    for (auto& mission : missions->missionDataList)
        rewards.push_back({mission.item_type, mission.item_id, mission.item_num});
    co_await task()->LoadItemTypeListImageCoroutine(std::move(rewards));
    _missions = missions;
    bListUpdate = false;
    RefreshMissionList();
}

void SelectMissionScene::RefreshMissionList() {
    const auto& missions = _missions->missionDataList;
    _itemListView->InitMissionList(missions, {this, &SelectMissionScene::OnTapRecieveMissionReward}, _tabs->OpenTab());
    _textMissionNum->text = _itemListView->GetCompleteNumText();
    for (size_t i = 0; i < _objInformationBadge.size(); ++i) {
        const int tab = int(i) + 1;
        const auto waiting = std::ranges::count_if(missions, [tab](const MissionData& mission) {
            return mission.mission_type == tab && mission.status == MissionListContent::achieved;
        });
        _objInformationBadge[i]->SetBadgeNumber(int(waiting));
        if (tab == _tabs->OpenTab()) _buttonAll->Enable(waiting > 0 && !bListUpdate);
    }
}

// ---- the rewards

void SelectMissionScene::OnTapRecieveMissionReward(const Ref<MissionListContent>& row) {
    if (std::exchange(bListUpdate, true)) return;
    SoundUISE::PlaySe(SEID::DECIDE);
    const auto player = UserDataManager::Get();
    const MissionData& mission = _missions->missionDataList.at(size_t(row->contentId));
    const int64_t id = TextTools::ToNumber<int64_t>(mission.user_mission_id).value_or(0); // the server refuses 0
    const ServerApiCallback answered(this, [this](auto& call) { OnAnswered(call->ClientCode(), 1); });
    StartRoutine(_tabs->OpenTab() == achievementTab ? player->RequestGetAchievementReward(id, answered)
                                                    : player->RequestGetMissionReward(id, answered));
}

void SelectMissionScene::ReceiveAll() {
    if (std::exchange(bListUpdate, true)) return;
    const auto player = UserDataManager::Get();
    const ServerApiCallback answered(this, [this](auto& call) {
        const auto* reply = call->template Data<MissionAllRewardDataResponse>();
        OnAnswered(call->ClientCode(), reply ? reply->reward_num : 0);
    });
    StartRoutine(_tabs->OpenTab() == achievementTab ? player->RequestGetAchievementAllReward(answered)
                                                    : player->RequestGetMissionAllReward(_tabs->OpenTab(), answered));
}

void SelectMissionScene::OnAnswered(std::string_view clientCode, int reward_num) {
    const bool isFull = clientCode == "302";
    if (clientCode == "0" && reward_num != 0)
        CommonDialog("報酬", "報酬を受け取りました");
    else
        CommonDialog("<color=yellow>※注意※</color>",
            isFull ? "受け取れませんでした。\n持てる数がいっぱいです。" : "受け取れませんでした。");
    if (clientCode == "0") {
        StartRoutine(UserDataManager::Get()->RequestUserInfo(nullptr)); // a thing's details tell how many there are
        return ReloadMissionList();
    }
    bListUpdate = false;
    RefreshMissionList();
    Kesh::Log::Info(isFull ? "所持枠がいっぱいです。" : "その他のエラー\n\nエラーコード:{0}", clientCode);
}

void SelectMissionScene::CommonDialog(const std::string& strTitle, const std::string& strCaption) {
    OpenNotice(strTitle, strCaption)->SetAnswers("OK");
}

} // namespace Game
