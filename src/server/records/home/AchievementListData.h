/*
 * Carries the achievements and their rewards from the server's replies to the game. The rows keep
 * the server's field names on both sides, and MissionData can be built from such a row, so that
 * achievements and missions share one form.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/player/ItemTypeDataResponse.h"

namespace Game {

struct AchievementDataResponse {
    std::string user_achievements_id;
    int status = 0, achievement_category = 0, category_stage = 0;
    std::string achievement_message;
    int achievement_count = 0, achievement_count_max = 0;
    // The braces set the enum to 0; without them a row whose reply lacks the field would hold an
    // undefined value.
    ITEM_TYPE item_type{};
    int item_id = 0, item_num = 0;
    std::string achievement_transmission_term;
    FIELDS(NoBase, user_achievements_id, status, achievement_category, category_stage, achievement_message,
        achievement_count, achievement_count_max, item_type, item_id, item_num, achievement_transmission_term)
};
struct AchievementListResponse : ServerApiResponseBase {
    int achievement_count = 0;
    std::vector<AchievementDataResponse> achievement_list;
    FIELDS(ServerApiResponseBase, achievement_count, achievement_list)
};
struct AchievementRewardResponse : ServerApiResponseBase {
    ITEM_TYPE item_type{};
    int item_id = 0, item_num = 0, item_num_before = 0;
    FIELDS(ServerApiResponseBase, item_type, item_id, item_num, item_num_before)
};
struct AchievementAllRewardDataResponse : ServerApiResponseBase {
    int reward_num = 0;
    FIELDS(ServerApiResponseBase, reward_num)
};

// Adds nothing to the reply's row, but is a type of its own, so a row has to be converted on
// purpose.
struct AchievementData : AchievementDataResponse {};
struct AchievementListData {
    std::vector<AchievementData> achievementDataList;
};
struct AchievementRewardData {
    std::vector<AchievementRewardResponse> achievementRewardList;
};

} // namespace Game
