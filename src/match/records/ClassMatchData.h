/*
 * Holds the season records in two parallel shapes: the Response structs carry the server's
 * snake_case names, and the Data structs carry camelCase ones for the rest of the game. A Data
 * struct that mirrors one reply is built from it through an explicit constructor, so a reply can't
 * turn into one unnoticed. The lists of running and past seasons hold shared pointers and are
 * searched by id. FinalRanking reads the end of a season from the ranking record, and
 * PastRecordListView reads past seasons from the history record.
 */
#pragma once
#include "battle/scene/protocol/GameSocketResults.h"
#include "engine/time/Clock.h"
#include "match/records/BaseMatchingData.h"
#include "match/records/RankingDataResponse.h"

namespace Game {

// One season in the server's list. Its start and term come as text; the remaining term is a number
// that has to be read together with the update time kept in ClassMatchListData.
struct ClassMatchDataResponse {
    int class_match_id = 0;
    std::string class_match_name, banner_image_url;
    int banner_id = 0, status = 0;
    std::string term_datetime, start_datetime;
    int term_datetime_remain = 0;
    FIELDS(NoBase, class_match_id, class_match_name, banner_image_url, banner_id, status, term_datetime, start_datetime,
        term_datetime_remain)
};
struct ClassMatchListResponse : ServerApiResponseBase {
    // A number of its own beside the vector: nothing here ties it to the vector's size, so loops
    // should go by the vector.
    int classmatch_count = 0;
    std::vector<ClassMatchDataResponse> classmatch_list;
    FIELDS(ServerApiResponseBase, classmatch_count, classmatch_list)
};
struct ClassMatchInfoResponse : ServerApiResponseBase {
    // A class_rank of 1 stands apart: RankMatchStartDialog shows the class group just for ranks
    // above 1.
    int class_id = 0, class_rank = 0, class_group = 0;
    std::string class_name, rule_url;
    int user_point = 0, class_point = 0;
    std::string classup_match_state;
    int ranking = 0, total_win = 0, continuation_win = 0, own_ranking_count = 0;
    std::vector<RankingDataResponse> own_ranking_list;
    int top_ranking_count = 0;
    std::vector<RankingDataResponse> top_ranking_list;
    int reaching_reward_count = 0;
    std::vector<ReachingRewardDataResponse> reaching_reward_list;
    int ranking_reward_count = 0;
    std::vector<RankingRewardDataResponse> ranking_reward_list;
    int terminal_reward_count = 0;
    std::vector<TerminalRewardDataResponse> terminal_reward_list;
    FIELDS(ServerApiResponseBase, class_id, class_rank, class_group, class_name, rule_url, user_point, class_point,
        classup_match_state, ranking, total_win, continuation_win, own_ranking_count, own_ranking_list,
        top_ranking_count, top_ranking_list, reaching_reward_count, reaching_reward_list, ranking_reward_count,
        ranking_reward_list, terminal_reward_count, terminal_reward_list)
};
// Adds no field to MatchingResponse, but as a type of its own it can pick its own overload or
// template.
struct ClassMatchMatchingResponse : MatchingResponse {};
struct ClassMatchRankingResponse : ServerApiResponseBase {
    int ranking = 0, class_rank = 0, class_group = 0, own_ranking_count = 0;
    std::vector<RankingDataResponse> own_ranking_list;
    int ranking_total = 0, ranking_count = 0;
    std::vector<RankingDataResponse> ranking_list;
    int reaching_reward_count = 0;
    std::vector<ReachingRewardDataResponse> reaching_reward_list;
    int ranking_reward_count = 0;
    std::vector<RankingRewardDataResponse> ranking_reward_list;
    int terminal_reward_count = 0;
    std::vector<TerminalRewardDataResponse> terminal_reward_list;
    std::string result_banner_image_url;
    FIELDS(ServerApiResponseBase, ranking, class_rank, class_group, own_ranking_count, own_ranking_list, ranking_total,
        ranking_count, ranking_list, reaching_reward_count, reaching_reward_list, ranking_reward_count,
        ranking_reward_list, terminal_reward_count, terminal_reward_list, result_banner_image_url)
};
// One row of the player's history. It has the class and ranking reached but no points or rewards,
// so those can't be shown from here.
struct ClassMatchHistoryDataResponse {
    int class_match_id = 0;
    std::string class_match_name;
    int class_id = 0, class_rank = 0, class_group = 0;
    std::string class_name, start_date, term_date;
    int ranking = 0;
    FIELDS(NoBase, class_match_id, class_match_name, class_id, class_rank, class_group, class_name, start_date,
        term_date, ranking)
};
struct ClassMatchHistoryListResponse : ServerApiResponseBase {
    int classmatch_history_count = 0;
    std::vector<ClassMatchHistoryDataResponse> classmatch_history_list;
    FIELDS(ServerApiResponseBase, classmatch_history_count, classmatch_history_list)
};
// The fields come from the ClassMatchResult template, used here with ServerApiResponseBase; this
// struct adds none.
struct ClassMatchMatchingCpuEndResponse : ClassMatchResult<ServerApiResponseBase> {};

struct ClassMatchData {
    int classMatchId = 0;
    std::string classMatchName, bannerImageUrl;
    int bannerId = 0, status = 0;
    std::string termDatetime, startDatetime;
    int termDatetimeRemain = 0;
    FIELDS(NoBase, classMatchId, classMatchName, bannerImageUrl, bannerId, status, termDatetime, startDatetime,
        termDatetimeRemain)

    ClassMatchData() = default;
    // Declaring this constructor takes away the implicit default one, which is why that is asked
    // for by name above. Without it an empty record couldn't be made.
    explicit ClassMatchData(const ClassMatchDataResponse& reply);
};

struct ClassMatchListData {
    // Shared, so whoever holds a season keeps it alive even after this list has been filled anew.
    std::vector<std::shared_ptr<ClassMatchData>> classMatchList;
    Clock::Time _lastUpdateTime; // the remaining terms count from here

    std::shared_ptr<ClassMatchData> GetClassMatchData(int classMatchId) const;
};

// Where the player stands in a season. RankMatchStartDialog takes the starting rank and class from
// it, after waiting for the request that fills it.
struct ClassMatchInfoData {
    int classId = 0, classRank = 0, classGroup = 0;
    std::string className, ruleUrl;
    int userPoint = 0, classPoint = 0;
    std::string classupMatchState;
    int ranking = 0, totalWin = 0, continuationWin = 0, ownRankingCount = 0;
    std::vector<RankingDataResponse> ownRankingList;
    int topRankingCount = 0;
    std::vector<RankingDataResponse> topRankingList;
    int reachingRewardCount = 0;
    std::vector<ReachingRewardDataResponse> reachingRewardList;
    int rankingRewardCount = 0;
    std::vector<RankingRewardDataResponse> rankingRewardList;
    int terminalRewardCount = 0;
    std::vector<TerminalRewardDataResponse> terminalRewardList;
    FIELDS(NoBase, classId, classRank, classGroup, className, ruleUrl, userPoint, classPoint, classupMatchState,
        ranking, totalWin, continuationWin, ownRankingCount, ownRankingList, topRankingCount, topRankingList,
        reachingRewardCount, reachingRewardList, rankingRewardCount, rankingRewardList, terminalRewardCount,
        terminalRewardList)

    ClassMatchInfoData() = default;
    explicit ClassMatchInfoData(const ClassMatchInfoResponse& reply);
};
// Takes over the constructors of the base, so it can be built from whatever BaseMatchingData can,
// with nothing of its own to set.
struct ClassMatchMatchingData : BaseMatchingData {
    using BaseMatchingData::BaseMatchingData;
};
struct ClassMatchRankingData {
    int ranking = 0, classRank = 0, classGroup = 0, ownRankingCount = 0;
    // FinalRanking takes the player's own row from here when rankingList lacks it. It finds the
    // row by user_unique_name, not by place.
    std::vector<RankingDataResponse> ownRankingList;
    int rankingTotal = 0, rankingCount = 0;
    std::vector<RankingDataResponse> rankingList;
    int reachingRewardCount = 0;
    std::vector<ReachingRewardDataResponse> reachingRewardList;
    int rankingRewardCount = 0;
    // Each entry is a band of places. For a player judged by place, FinalRanking gives the items
    // of the first band that has his ranking, and none when the ranking is below 1.
    std::vector<RankingRewardDataResponse> rankingRewardList;
    int terminalRewardCount = 0;
    // FinalRanking makes a class id from classRank and classGroup and adds the items of the first
    // entry with that class_id. Without such an entry nothing is added.
    std::vector<TerminalRewardDataResponse> terminalRewardList;
    // The picture shown at the top of the ceremony, which begins without it when it takes too long
    // to load.
    std::string resultBannerImageUrl;
    FIELDS(NoBase, ranking, classRank, classGroup, ownRankingCount, ownRankingList, rankingTotal, rankingCount,
        rankingList, reachingRewardCount, reachingRewardList, rankingRewardCount, rankingRewardList,
        terminalRewardCount, terminalRewardList, resultBannerImageUrl)

    ClassMatchRankingData() = default;
    explicit ClassMatchRankingData(const ClassMatchRankingResponse& reply);
};
struct ClassMatchHistoryData {
    int classMatchId = 0;
    std::string classMatchName;
    // With a classRank of 1 the list of past seasons shows the ranking; with another it shows the
    // names of rank and group.
    int classId = 0, classRank = 0, classGroup = 0;
    // The dates stay text until PastRecordListContent parses them for the period it shows.
    std::string className, startDate, termDate;
    // Below 1 it is shown as 不参加, though just where classRank is 1, as the ranking isn't shown
    // otherwise.
    int ranking = 0;
    FIELDS(
        NoBase, classMatchId, classMatchName, classId, classRank, classGroup, className, startDate, termDate, ranking)

    ClassMatchHistoryData() = default;
    explicit ClassMatchHistoryData(const ClassMatchHistoryDataResponse& reply);
};
struct ClassMatchHistoryListData {
    std::vector<std::shared_ptr<ClassMatchHistoryData>> classMatchHistoryList;

    // Asks for the class id as well as the season id, so a caller has to keep both to find a row
    // again.
    std::shared_ptr<ClassMatchHistoryData> GetClassMatchHistoryData(int classMatchId, int classId) const;
};
struct ClassMatchMatchingCpuEndData : BaseMatchingData {
    // Level and experience come twice, the second time as they were before, so the change can be
    // told without an older record.
    int getExperience = 0, userLevel = 0, userExperience = 0, userLevelBefore = 0, userExperienceBefore = 0,
        userGold = 0, rewardGold = 0, classId = 0, classRank = 0, classGroup = 0;
    std::string className;
    int getPoint = 0, userPoint = 0, classPoint = 0;
    std::string classupMatchState;
    int ranking = 0, totalWin = 0, continuationWin = 0, reachingRewardCount = 0;
    // These are the battle socket's item types, not the ReachingRewardDataResponse of
    // ClassMatchInfoData, so the two lists of the same name can't stand in for each other.
    std::vector<GameSocket::ItemTypeList> reachingRewardList;
    int deckFriendlyCount = 0;
    std::vector<GameSocket::DeckFriendlyList> deckFriendlyList;
    FIELDS(NoBase, getExperience, userLevel, userExperience, userLevelBefore, userExperienceBefore, userGold,
        rewardGold, classId, classRank, classGroup, className, getPoint, userPoint, classPoint, classupMatchState,
        ranking, totalWin, continuationWin, reachingRewardCount, reachingRewardList, deckFriendlyCount,
        deckFriendlyList)

    ClassMatchMatchingCpuEndData() = default;
    explicit ClassMatchMatchingCpuEndData(const ClassMatchMatchingCpuEndResponse& reply);
};

} // namespace Game
