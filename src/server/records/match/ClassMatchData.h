/*
 * Holds the records of the class match in two layers: the structs ending in Response mirror the
 * server's replies in snake case, and the Data structs carry the same values in camel case for the
 * rest of the program. Records such as ClassMatchData are built from their reply through an
 * explicit constructor, while the two list structs declare none and are filled from outside.
 * Entries of the ranking and reward lists are not translated, so they keep their reply types in
 * both layers.
 */
#pragma once
#include "engine/core/Shared.h"
#include "engine/time/Clock.h"
#include "server/records/match/MatchingCpuEndData.h"
#include "server/records/match/RankingListData.h"

namespace Game {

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
    int classmatch_count = 0;
    std::vector<ClassMatchDataResponse> classmatch_list;
    FIELDS(ServerApiResponseBase, classmatch_count, classmatch_list)
};

// One reply carries two lists of the same entry type: own_ranking_list with the places around the
// player comes from RankingListResponse, and top_ranking_list is added here.
struct ClassMatchInfoResponse : RankingListResponse {
    int class_id = 0, class_rank = 0, class_group = 0;
    std::string class_name, rule_url;
    int user_point = 0, class_point = 0;
    std::string classup_match_state;
    int total_win = 0, continuation_win = 0, top_ranking_count = 0;
    std::vector<RankingDataResponse> top_ranking_list;
    int terminal_reward_count = 0;
    std::vector<TerminalRewardDataResponse> terminal_reward_list;
    FIELDS(RankingListResponse, class_id, class_rank, class_group, class_name, rule_url, user_point, class_point,
        classup_match_state, total_win, continuation_win, top_ranking_count, top_ranking_list, terminal_reward_count,
        terminal_reward_list)
};

struct ClassMatchMatchingResponse : MatchingResponse {};
// The inherited ranking is the player's own place; ranking_total, ranking_count and ranking_list
// are fields apart from it and from own_ranking_list.
struct ClassMatchRankingResponse : RankingListResponse {
    int class_rank = 0, class_group = 0, ranking_total = 0, ranking_count = 0;
    std::vector<RankingDataResponse> ranking_list;
    int terminal_reward_count = 0;
    std::vector<TerminalRewardDataResponse> terminal_reward_list;
    std::string result_banner_image_url;
    FIELDS(RankingListResponse, class_rank, class_group, ranking_total, ranking_count, ranking_list,
        terminal_reward_count, terminal_reward_list, result_banner_image_url)
};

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

// Declares no fields because they come from the ClassMatchResult template, placed here on top of
// the base that API replies share.
struct ClassMatchMatchingCpuEndResponse : ClassMatchResult<ServerApiResponseBase> {};

// One season.
struct ClassMatchData {
    int classMatchId = 0;
    std::string classMatchName, bannerImageUrl;
    int bannerId = 0, status = 0;
    std::string termDatetime, startDatetime;
    int termDatetimeRemain = 0;
    FIELDS(NoBase, classMatchId, classMatchName, bannerImageUrl, bannerId, status, termDatetime, startDatetime,
        termDatetimeRemain)

    ClassMatchData() = default;
    // Being explicit, it keeps a reply from turning into a record unnoticed in a call. Declaring
    // it also removes the implicit default constructor, which is why that one is spelled out
    // above.
    explicit ClassMatchData(const ClassMatchDataResponse& reply);
};

struct ClassMatchListData {
    // The entries are shared, so a season that somebody still holds stays alive after this list
    // has been replaced.
    std::vector<Shared<ClassMatchData>> classMatchList;
    // Nothing in this struct sets the time, so whoever fills the list must set it as well. The
    // remaining seconds in the entries mean something only together with the moment they arrived.
    Clock::Time _lastUpdateTime;

    Shared<ClassMatchData> GetClassMatchData(int classMatchId) const;
    // Pass an entry of this very list: another list's entry would be measured against the wrong
    // update time.
    int64_t GetRemainingSeconds(const ClassMatchData& match) const; // of its term; below 1 when it is over
};

// Where the player stands in a season, and what can be won.
struct ClassMatchInfoData : RankingListData {
    int classId = 0, classRank = 0, classGroup = 0;
    std::string className, ruleUrl;
    int userPoint = 0, classPoint = 0;
    // For example, "101" stands for three promotion matches of which the first and the third were
    // won.
    std::string classupMatchState; // "1" for a win, one letter a promotion match
    int totalWin = 0, continuationWin = 0, topRankingCount = 0;
    std::vector<RankingDataResponse> topRankingList;
    int terminalRewardCount = 0;
    // Each entry names its class in class_id, which can be compared with classId above to find the
    // reward of the player's present class.
    std::vector<TerminalRewardDataResponse> terminalRewardList;
    FIELDS(RankingListData, classId, classRank, classGroup, className, ruleUrl, userPoint, classPoint,
        classupMatchState, totalWin, continuationWin, topRankingCount, topRankingList, terminalRewardCount,
        terminalRewardList)

    ClassMatchInfoData() = default;
    explicit ClassMatchInfoData(const ClassMatchInfoResponse& reply);
};

// Adds nothing to BaseMatchingData but a type of its own; the inherited constructors let it be
// built in the same ways.
struct ClassMatchMatchingData : BaseMatchingData {
    using BaseMatchingData::BaseMatchingData;
};

// How a season ended.
struct ClassMatchRankingData : RankingListData {
    int classRank = 0, classGroup = 0, rankingTotal = 0, rankingCount = 0;
    std::vector<RankingDataResponse> rankingList;
    int terminalRewardCount = 0;
    std::vector<TerminalRewardDataResponse> terminalRewardList;
    std::string resultBannerImageUrl;
    FIELDS(RankingListData, classRank, classGroup, rankingTotal, rankingCount, rankingList, terminalRewardCount,
        terminalRewardList, resultBannerImageUrl)

    ClassMatchRankingData() = default;
    explicit ClassMatchRankingData(const ClassMatchRankingResponse& reply);
};

// A past season of the player.
struct ClassMatchHistoryData {
    int classMatchId = 0;
    std::string classMatchName;
    int classId = 0, classRank = 0, classGroup = 0;
    std::string className, startDate, termDate;
    int ranking = 0;
    FIELDS(
        NoBase, classMatchId, classMatchName, classId, classRank, classGroup, className, startDate, termDate, ranking)

    ClassMatchHistoryData() = default;
    explicit ClassMatchHistoryData(const ClassMatchHistoryDataResponse& reply);
};

struct ClassMatchHistoryListData {
    std::vector<Shared<ClassMatchHistoryData>> classMatchHistoryList;

    // Takes the class as well as the season, so both ids are needed to name an entry.
    Shared<ClassMatchHistoryData> GetClassMatchHistoryData(int classMatchId, int classId) const;
};

// Carries the standing under the names that ClassMatchInfoData uses but shares no base with it.
// Code that holds both must copy the new values over itself.
struct ClassMatchMatchingCpuEndData : MatchingCpuEndData {
    int classId = 0, classRank = 0, classGroup = 0;
    std::string className;
    int getPoint = 0, userPoint = 0, classPoint = 0;
    std::string classupMatchState; // "1" for a win, one letter a promotion match
    int ranking = 0, totalWin = 0, continuationWin = 0;
    FIELDS(MatchingCpuEndData, classId, classRank, classGroup, className, getPoint, userPoint, classPoint,
        classupMatchState, ranking, totalWin, continuationWin)

    ClassMatchMatchingCpuEndData() = default;
    explicit ClassMatchMatchingCpuEndData(const ClassMatchMatchingCpuEndResponse& reply);
};

} // namespace Game
