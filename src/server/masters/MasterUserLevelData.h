/*
 * Keeps what each user level grants and answers questions by level. Replies become
 * MasterUserLevelData rows in userLevelList, which GetLevelData searches by key and GetMaxLv walks
 * from end to end.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/masters/MasterTable.h"

namespace Game {

struct MasterUserLevelDataResponse {
    int user_level = 0, user_experience = 0, user_ap_max = 0, user_deck_cost = 0, user_char_card_max = 0;
    int user_friend_max = 0;
    FIELDS(NoBase, user_level, user_experience, user_ap_max, user_deck_cost, user_char_card_max, user_friend_max)
};
struct MasterUserLevelResponse : ServerApiResponseBase {
    int total = 0;
    std::vector<MasterUserLevelDataResponse> master_user_level_list;
    FIELDS(ServerApiResponseBase, total, master_user_level_list)
};

// What a player of a level has.
struct MasterUserLevelData {
    int userLevel = 0, userExperience = 0, userApMax = 0, userDeckCost = 0, userCharCardMax = 0, userFriendMax = 0;

    MasterUserLevelData() = default;
    explicit MasterUserLevelData(const MasterUserLevelDataResponse& reply)
        : userLevel(reply.user_level), userExperience(reply.user_experience), userApMax(reply.user_ap_max),
          userDeckCost(reply.user_deck_cost), userCharCardMax(reply.user_char_card_max),
          userFriendMax(reply.user_friend_max) {}
};
struct MasterUserLevelListData {
    MasterTable<MasterUserLevelData, &MasterUserLevelData::userLevel> userLevelList;

    // Null for a level without a row, so check before use. The pointer stays valid while more rows
    // are added.
    const MasterUserLevelData* GetLevelData(int lv) const { return userLevelList.Find(lv); }
    int GetMaxLv() const { // 0 while the table is empty
        int most = 0;
        // Looks at every row, because the table keeps the order received and the last need not be
        // the highest: levels 1, 3, 2 give 3.
        for (auto& row : userLevelList) most = row.userLevel > most ? row.userLevel : most;
        return most;
    }
};

} // namespace Game
