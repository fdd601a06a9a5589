/*
 * Fetches what the home screen shows, which is its info, missions, achievements and presents, and
 * takes the rewards. The records depend on each other: the mission list also carries the
 * achievements, and the number of waiting rewards in homeInfoData is counted from that joint list.
 * RequestHomeInfo therefore fetches all three and counts at the end, while the present list sets
 * the number for the present box itself.
 */
#include "server/records/home/AchievementListData.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/home/MissionListData.h"
#include "server/records/home/PresentListData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UnseenStamps.h"

#include <algorithm>

namespace Game {

Routine UserDataManager::RequestHomeInfo(Action<bool> completedCallback) {
    bool isWhole = false;
    // The three replies may come in any order, so none of the handlers relies on another having
    // run. isWhole lives in this routine, which waits here, so the callback can refer to it.
    co_await SendAll({[this](Action<bool> done) {
                          return Send<HomeInfoResponse>({"/home/info"}, done, [this](auto& reply) {
                              // The record is finished before it is put in place, so whoever
                              // compares the old with the new finds the stamps and the number
                              // already in it.
                              const auto info = std::make_shared<HomeInfoData>(reply.data);
                              info->missionRewardNum = homeInfoData->missionRewardNum; // until the lists have come
                              UnseenStamps::AddTo(info->stampBookList);
                              homeInfoData = info;
                          });
                      },
                         [this](Action<bool> done) { return RequestMissionList(done); },
                         [this](Action<bool> done) { return RequestAchievementList(done); }},
        {this, [&isWhole](bool success) { isWhole = success; }});
    // If a part is missing, the count would rest on an old or empty list, so the former number
    // stays.
    if (isWhole) {
        constexpr int achieved = 2; // the reward waits to be taken
        // Achievements count as well, since KeepMissions has put them into this list. Statuses of
        // 1, 2, 2 and 3 give 2.
        homeInfoData.Set(&HomeInfoData::missionRewardNum,
            int(std::ranges::count(missionListData->missionDataList, achieved, &MissionData::status)));
    }
    completedCallback(isWhole);
}

// The list of the missions has the achievements, too, whichever of the two has come last.
static void KeepMissions(UserDataManager& player, std::vector<MissionData> missions) {
    // The achievements of the last round go first, or they would be there twice. With 5 missions
    // and 3 achievements in the list and 4 achievements newly fetched, 3 rows are dropped and 4
    // added, which makes 9. The list is a copy, so the kept record is not touched.
    std::erase_if(missions, [](auto& mission) { return mission.IsAchievement(); });
    for (auto& achievement : player.achievementListData->achievementDataList) missions.emplace_back(achievement);
    player.missionListData.Set(&MissionListData::missionDataList, std::move(missions));
}

Routine UserDataManager::RequestMissionList(Action<bool> completedCallback) {
    // The reply has the missions alone; KeepMissions adds the achievements kept so far, none
    // before their first fetch.
    return Send<MissionListResponse>({"/mission/list"}, completedCallback,
        [this](auto& reply) { KeepMissions(*this, {reply.data.mission_list.begin(), reply.data.mission_list.end()}); });
}

Routine UserDataManager::RequestAchievementList(Action<bool> completedCallback) {
    return Send<AchievementListResponse>({"/achievement/list"}, completedCallback, [this](auto& reply) {
        achievementListData = std::make_shared<AchievementListData>();
        AddRows(achievementListData->achievementDataList, reply.data.achievement_list);
        // This has to follow the two lines above, because KeepMissions reads the achievements from
        // achievementListData. The missions are those already kept.
        KeepMissions(*this, missionListData->missionDataList);
    });
}

Routine UserDataManager::RequestGetMissionReward(int64_t user_mission_id, ServerApiCallback completedCallback) {
    return Change({"/mission/reward", {"user_mission_id", user_mission_id}}, completedCallback);
}

Routine UserDataManager::RequestGetMissionAllReward(int mission_type, ServerApiCallback completedCallback) {
    // No handler takes this reply, so no record is filled here; the callback gets the call and can
    // read the rewards from it.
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
    // The pages gather in a fresh PresentListData, apart from the one that is kept.
    return SendPaged<PresentListResponse>({"/present/list"}, completedCallback, presentListData,
        std::make_shared<PresentListData>(), [this](PresentListData& box, PresentListResponse& page) {
            AddRows(box.presentList, page.present_list);
            // The number is the server's total and not the count of the rows gathered so far, so
            // it does not grow page by page.
            homeInfoData.Set(&HomeInfoData::presentBoxNum, page.total);
        });
}

Routine UserDataManager::RequestGetPresent(int64_t presentId, ServerApiCallback completedCallback) {
    // An id of 42 sends false and the id; 0 or less sends true and no id at all.
    ServerApiQuery query("present_get_all", presentId <= 0);
    if (presentId > 0) query("user_present_box_id", presentId);
    co_await Change<PresentGetResponse>({"/present/get", query}, completedCallback, [this](auto&) {
        // This runs as a routine of its own, and the request for the present does not wait for it.
        StartRoutine(RequestUserInfo(nullptr)); // he sees his gold and stones at once, whatever screen he is on by now
    });
    // The list is asked for once the change is over, so that it can include the new units. Whoever
    // awaits this routine waits for the list as well.
    co_await RequestUserCharacterListData(nullptr); // there may be units among them
}

Routine UserDataManager::RequestPresentHistory(Action<bool, const PresentHistoryData&> completedCallback) {
    return Send<PresentHistoryResponse>(
        {"/present/history", ServerApiQuery("offset", 0)("count", PresentConst::MaxRecentNum)},
        ServerApiCallback(holdsAll, [=](const Shared<ServerApiData>& call) {
            // The history is not kept in the store. It is made for this one call and gone
            // afterwards, so a callback that needs it longer has to copy it.
            completedCallback(true, PresentHistoryData(*call->Data<PresentHistoryResponse>()));
        }));
}

} // namespace Game
