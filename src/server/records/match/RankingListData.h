#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/records/match/RankingDataResponse.h"

namespace Game {

// What the replies of the class match and of the cup match tell in the same way: the places around the player's own,
// and what wins and places bring.
struct RankingListResponse : ServerApiResponseBase {
    int ranking = 0, own_ranking_count = 0;
    std::vector<RankingDataResponse> own_ranking_list;
    int reaching_reward_count = 0;
    std::vector<ReachingRewardDataResponse> reaching_reward_list;
    int ranking_reward_count = 0;
    std::vector<RankingRewardDataResponse> ranking_reward_list;
    FIELDS(ServerApiResponseBase, ranking, own_ranking_count, own_ranking_list, reaching_reward_count,
        reaching_reward_list, ranking_reward_count, ranking_reward_list)
};

struct RankingListData {
    int ranking = 0, ownRankingCount = 0;
    std::vector<RankingDataResponse> ownRankingList;
    int reachingRewardCount = 0;
    std::vector<ReachingRewardDataResponse> reachingRewardList;
    int rankingRewardCount = 0;
    std::vector<RankingRewardDataResponse> rankingRewardList;
    FIELDS(NoBase, ranking, ownRankingCount, ownRankingList, reachingRewardCount, reachingRewardList,
        rankingRewardCount, rankingRewardList)
};

} // namespace Game
