/*
 * Holds the replies and records of the reward match, which has no rankings: its info counts wins
 * and lists the rewards for reaching them. The list record is built whole from its reply and
 * stamped with the time, and the remaining time of a match is then asked of the list, not of the
 * match.
 */
#pragma once
#include "engine/core/Shared.h"
#include "engine/time/Clock.h"
#include "server/records/match/MatchingCpuEndData.h"
#include "server/records/match/RankingListData.h"

namespace Game {

struct RewardMatchDataResponse {
    int reward_match_id = 0;
    std::string reward_match_name, banner_image_url;
    int banner_id = 0;
    std::string term_datetime;
    int term_datetime_remain = 0;
    FIELDS(NoBase, reward_match_id, reward_match_name, banner_image_url, banner_id, term_datetime, term_datetime_remain)
};

struct RewardMatchListResponse : ServerApiResponseBase {
    int rewardmatch_count = 0;
    std::vector<RewardMatchDataResponse> rewardmatch_list;
    FIELDS(ServerApiResponseBase, rewardmatch_count, rewardmatch_list)
};

// Derives from ServerApiResponseBase directly and not from RankingListResponse, so it declares the
// list of rewards for wins itself.
struct RewardMatchInfoResponse : ServerApiResponseBase {
    int total_win = 0, reaching_reward_count = 0;
    std::vector<ReachingRewardDataResponse> reaching_reward_list;
    FIELDS(ServerApiResponseBase, total_win, reaching_reward_count, reaching_reward_list)
};

struct RewardMatchMatchingResponse : MatchingResponse {};
struct RewardMatchMatchingCpuEndResponse : RewardMatchResult<ServerApiResponseBase> {};

// A match that pays by the number of wins.
struct RewardMatchData {
    int rewardMatchId = 0;
    std::string rewardMatchName, bannerImageUrl;
    int bannerId = 0;
    std::string termDatetime;
    // The seconds left when the reply came. The value is never counted down in place, so use
    // GetRemainingSeconds for the present one.
    int termDatetimeRemain = 0;
    FIELDS(NoBase, rewardMatchId, rewardMatchName, bannerImageUrl, bannerId, termDatetime, termDatetimeRemain)

    RewardMatchData() = default;
    explicit RewardMatchData(const RewardMatchDataResponse& reply);
};

struct RewardMatchListData {
    std::vector<Shared<RewardMatchData>> rewardMatchList;
    // Set by the constructor from a reply only; a default list has no meaningful time to count
    // from.
    Clock::Time _lastUpdateTime;

    RewardMatchListData() = default;
    explicit RewardMatchListData(const RewardMatchListResponse& reply);

    Shared<RewardMatchData> GetRewardMatchData(int rewardMatchId) const;
    // The match must come from this list, because its seconds are measured against this list's
    // update time.
    int64_t GetRemainingSeconds(const RewardMatchData& match) const; // of its term; below 1 when it is over
};

struct RewardMatchInfoData {
    int totalWin = 0, reachingRewardCount = 0;
    std::vector<ReachingRewardDataResponse> reachingRewardList;
    FIELDS(NoBase, totalWin, reachingRewardCount, reachingRewardList)

    RewardMatchInfoData() = default;
    explicit RewardMatchInfoData(const RewardMatchInfoResponse& reply);
};

// Adds nothing to BaseMatchingData but a type of its own, with the same constructors.
struct RewardMatchMatchingData : BaseMatchingData {
    using BaseMatchingData::BaseMatchingData;
};

struct RewardMatchMatchingCpuEndData : MatchingCpuEndData {
    int totalWin = 0, continuationWin = 0;
    FIELDS(MatchingCpuEndData, totalWin, continuationWin)

    RewardMatchMatchingCpuEndData() = default;
    explicit RewardMatchMatchingCpuEndData(const RewardMatchMatchingCpuEndResponse& reply);
};

} // namespace Game
