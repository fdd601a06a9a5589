/*
 * Rewrites an achievement as a mission, so that both can stand in one list.
 */
#include "server/records/home/MissionListData.h"

namespace Game {

// An achievement comes without a type, so it is given the one that IsAchievement looks for. Its
// category_stage is dropped, and transmission_term_remain stays 0. The initializers must keep the
// order in which the fields are declared.
MissionData::MissionData(const AchievementDataResponse& achievement)
    : MissionDataResponse{.user_mission_id = achievement.user_achievements_id,
          .mission_type = achievementType,
          .status = achievement.status,
          .mission_category = achievement.achievement_category,
          .mission_message = achievement.achievement_message,
          .mission_count = achievement.achievement_count,
          .mission_count_max = achievement.achievement_count_max,
          .item_type = achievement.item_type,
          .item_id = achievement.item_id,
          .item_num = achievement.item_num,
          .transmission_term_datetime = achievement.achievement_transmission_term} {}

} // namespace Game
