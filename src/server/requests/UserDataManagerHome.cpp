#include "server/records/home/AchievementListData.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/home/MissionListData.h"
#include "server/records/home/PresentListData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UnseenStamps.h"

#include <algorithm>

namespace Game {

Routine UserDataManager::RequestHomeInfo(Action<bool> completedCallback) {
    const auto info = std::make_shared<HomeInfoData>();
    const uint64_t turn = NextTurn();
    bool isWhole = false;
    co_await SendAll({[=, this](Action<bool> done) {
                          return Send<HomeInfoResponse>({"/home/info"}, done, [info](auto& reply) {
                              *info = HomeInfoData(reply.data);
                              UnseenStamps::AddTo(info->stampBookList);
                          });
                      },
                         [this](Action<bool> done) { return RequestMissionList(done); },
                         [this](Action<bool> done) { return RequestAchievementList(done); }},
        {this, [&isWhole](bool success) { isWhole = success; }});
    if (isWhole) {
        constexpr int achieved = 2; // the reward waits to be taken
        missionListData->SetAchievements(*achievementListData);
        info->missionRewardNum =
            int(std::ranges::count(missionListData->missionDataList, achieved, &MissionData::status));
        if (IsNewest(&homeInfoData, turn)) homeInfoData = info;
    }
    completedCallback(isWhole);
}

Routine UserDataManager::RequestMissionList(Action<bool> completedCallback) {
    return FetchList(missionListData, &MissionListData::missionDataList, &MissionListResponse::mission_list,
        {"/mission/list"}, completedCallback);
}

Routine UserDataManager::RequestAchievementList(Action<bool> completedCallback) {
    return FetchList(achievementListData, &AchievementListData::achievementDataList,
        &AchievementListResponse::achievement_list, {"/achievement/list"}, completedCallback);
}

Routine UserDataManager::RequestGetMissionReward(int64_t user_mission_id, ServerApiCallback completedCallback) {
    return Change({"/mission/reward", {"user_mission_id", user_mission_id}}, completedCallback);
}

Routine UserDataManager::RequestGetMissionAllReward(int mission_type, ServerApiCallback completedCallback) {
    return Change<MissionAllRewardDataResponse>(
        {"/mission/allreward", {"mission_type", mission_type}}, completedCallback);
}

Routine UserDataManager::RequestGetAchievementReward(int64_t user_achievement_id, ServerApiCallback completedCallback) {
    return Change({"/achievement/reward", {"user_achievement_id", user_achievement_id}}, completedCallback);
}

Routine UserDataManager::RequestGetAchievementAllReward(ServerApiCallback completedCallback) {
    return Change<AchievementAllRewardDataResponse>({"/achievement/allreward"}, completedCallback);
}

Routine UserDataManager::RequestPresentList(Action<bool> completedCallback) {
    return SendPaged<PresentListResponse>({"/present/list"}, completedCallback, presentListData,
        std::make_shared<PresentListData>(), [this](PresentListData& box, PresentListResponse& page) {
            AddRows(box.presentList, page.present_list);
            homeInfoData->presentBoxNum = page.total;
        });
}

Routine UserDataManager::RequestGetPresent(int64_t presentId, ServerApiCallback completedCallback) {
    ServerApiQuery query("present_get_all", presentId <= 0);
    if (presentId > 0) query("user_present_box_id", presentId);
    co_await Change<PresentGetResponse>({"/present/get", query}, completedCallback, [this](auto&) {
        StartRoutine(RequestUserInfo(nullptr)); // he sees his gold and stones at once, whatever screen he is on by now
    });
    co_await RequestUserCharacterListData(nullptr); // there may be units among them
}

Routine UserDataManager::RequestPresentHistory(Action<bool, const PresentHistoryData&> completedCallback) {
    return Send<PresentHistoryResponse>(
        {"/present/history", ServerApiQuery("offset", 0)("count", PresentConst::MaxRecentNum)},
        ServerApiCallback(holdsAll, [=](const Shared<ServerApiData>& call) {
            completedCallback(true, PresentHistoryData(*call->Data<PresentHistoryResponse>()));
        }));
}

} // namespace Game
