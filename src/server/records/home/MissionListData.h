/*
 * Describes the missions and their rewards, with achievements fitted into the same form. A
 * MissionData is built from a mission's row or an achievement's, and mission_type tells afterwards
 * which it was. The reward replies are those of the achievements.
 */
#pragma once
#include "engine/time/Clock.h"
#include "server/records/home/AchievementListData.h"

namespace Game {

struct MissionDataResponse {
    std::string user_mission_id;
    int mission_type = 0, status = 0, mission_category = 0;
    std::string mission_message;
    int mission_count = 0, mission_count_max = 0;
    ITEM_TYPE item_type{};
    int item_id = 0, item_num = 0;
    std::string transmission_term_datetime;
    int transmission_term_remain = 0;
    FIELDS(NoBase, user_mission_id, mission_type, status, mission_category, mission_message, mission_count,
        mission_count_max, item_type, item_id, item_num, transmission_term_datetime, transmission_term_remain)
};
struct MissionListResponse : ServerApiResponseBase {
    int mission_count = 0;
    std::vector<MissionDataResponse> mission_list;
    FIELDS(ServerApiResponseBase, mission_count, mission_list)
};
// Same fields as an achievement's reward, but a separate type, whereas the reply for all rewards
// is merely another name for the same type.
struct MissionRewardResponse : AchievementRewardResponse {};
using MissionAllRewardDataResponse = AchievementAllRewardDataResponse;

struct MissionData : MissionDataResponse {
    static constexpr int achievementType = 3; // the others are missions
    bool IsAchievement() const { return mission_type == achievementType; }

    MissionData() = default;
    explicit MissionData(const MissionDataResponse& reply) : MissionDataResponse(reply) {}
    explicit MissionData(const AchievementDataResponse& achievement);

    // Set when the object is built from a row; a copy keeps the time of its source rather than
    // taking a new one.
    Clock::Time _lastUpdateTime = Clock::Now();
};
struct MissionListData {
    std::vector<MissionData> missionDataList;
};
struct MissionRewardData {
    std::vector<MissionRewardResponse> missionRewardList;
};

} // namespace Game
