/*
 * Holds the cup match counterparts of the server's replies: snake case structs that are read from
 * the API, and camel case records built from them for the rest of the program. A cup runs through
 * stages, so its record pairs a kind with a parameter, both turned from plain numbers into enums.
 * The info record goes beyond storage, as it also applies the cup's daily limit and deck rule.
 * List structs have no constructor from a reply and are filled from outside.
 */
#pragma once
#include "engine/core/Shared.h"
#include "engine/time/Clock.h"
#include "server/records/match/MatchingCpuEndData.h"
#include "server/records/match/RankingListData.h"

namespace Game {
// A forward declaration is enough because Admits only takes a reference; the source file includes
// the full type.
struct DeckData;

// The stage arrives as the plain numbers open_kind and open_param; the enums come in only with
// CupMatchData.
struct CupMatchDataResponse {
    int cup_match_id = 0, cup_match_deliver_id = 0;
    std::string cup_match_name;
    int open_kind = 0, open_param = 0;
    std::string banner_image_url;
    int banner_id = 0;
    std::string term_datetime;
    int term_datetime_remain = 0;
    FIELDS(NoBase, cup_match_id, cup_match_deliver_id, cup_match_name, open_kind, open_param, banner_image_url,
        banner_id, term_datetime, term_datetime_remain)
};

struct CupMatchListResponse : ServerApiResponseBase {
    int cupmatch_count = 0;
    std::vector<CupMatchDataResponse> cupmatch_list;
    FIELDS(ServerApiResponseBase, cupmatch_count, cupmatch_list)
};

// The names in this list and in that of CupMatchInfoData agree apart from underscores and
// capitals, as match_num_oneday and matchNumOneDay do. A new field should keep to that.
struct CupMatchInfoResponse : RankingListResponse {
    int open_kind = 0, match_num_oneday = 0, limit_battle_num = 0, rule_type = 0, rule_range = 0, rule_param = 0;
    std::string rule_url, rule_text;
    int user_point = 0, qualifier_total_win = 0, qualifier_continuation_win = 0, qualifier_total_lose = 0,
        qualifier_total_draw = 0, finals_total_win = 0, finals_continuation_win = 0, finals_total_lose = 0,
        finals_total_draw = 0, top_ranking_count = 0;
    std::vector<RankingDataResponse> top_ranking_list;
    FIELDS(RankingListResponse, open_kind, match_num_oneday, limit_battle_num, rule_type, rule_range, rule_param,
        rule_url, rule_text, user_point, qualifier_total_win, qualifier_continuation_win, qualifier_total_lose,
        qualifier_total_draw, finals_total_win, finals_continuation_win, finals_total_lose, finals_total_draw,
        top_ranking_count, top_ranking_list)
};

struct CupMatchMatchingResponse : MatchingResponse {};
struct CupMatchRankingResponse : RankingListResponse {
    int ranking_total = 0, ranking_count = 0;
    std::vector<RankingDataResponse> ranking_list;
    std::string result_banner_image_url;
    FIELDS(RankingListResponse, ranking_total, ranking_count, ranking_list, result_banner_image_url)
};

struct CupMatchHistoryDataResponse {
    int cup_match_id = 0;
    std::string cup_match_name, start_date, term_date;
    int ranking = 0;
    FIELDS(NoBase, cup_match_id, cup_match_name, start_date, term_date, ranking)
};

struct CupMatchHistoryListResponse : ServerApiResponseBase {
    int cupmatch_history_count = 0;
    std::vector<CupMatchHistoryDataResponse> cupmatch_history_list;
    FIELDS(ServerApiResponseBase, cupmatch_history_count, cupmatch_history_list)
};

// Declares no fields because they come from the CupMatchResult template, placed here on top of the
// base that API replies share.
struct CupMatchMatchingCpuEndResponse : CupMatchResult<ServerApiResponseBase> {};

// One cup, at its present stage.
struct CupMatchData {
    // The two ids form one key: GetCupMatchData finds an entry only if both agree.
    int cupMatchId = 0, cupMatchDeliverId = 0;
    std::string cupMatchName;
    // The enum has int beneath it, so a number from the server that has no name in it can still be
    // held; a switch over the kind should allow for that.
    CUP_MATCH_KIND openKind{};
    // Needed to read an INTERVAL: kind 4 with parameter 2 means that the main stage is being
    // prepared.
    CUP_MATCH_PARAM openParam{};
    std::string bannerImageUrl;
    int bannerId = 0;
    std::string termDatetime;
    int termDatetimeRemain = 0;
    FIELDS(NoBase, cupMatchId, cupMatchDeliverId, cupMatchName, openKind, openParam, bannerImageUrl, bannerId,
        termDatetime, termDatetimeRemain)

    CupMatchData() = default;
    explicit CupMatchData(const CupMatchDataResponse& reply);
};

struct CupMatchListData {
    // Unlike the lists of the class and reward matches, this one keeps no update time, so
    // termDatetimeRemain in its entries stays as it was sent.
    std::vector<Shared<CupMatchData>> cupMatchList;

    Shared<CupMatchData> GetCupMatchData(int cupMatchId, int cupMatchDeliverId) const;
};

// The rules of a cup, and where the player stands.
struct CupMatchInfoData : RankingListData {
    CUP_MATCH_KIND openKind{};
    // A limitBattleNum below 1 means no limit. ruleParam depends on ruleType: for type 1 it is the
    // highest rarity that a deck may contain.
    int matchNumOneDay = 0, limitBattleNum = 0, ruleType = 0, ruleRange = 0, ruleParam = 0;
    std::string ruleUrl, ruleText;
    // Wins, losses and draws are kept apart for the qualifier and the finals, so a total over the
    // whole cup has to be added up from both.
    int userPoint = 0, qualifierTotalWin = 0, qualifierContinuationWin = 0, qualifierTotalLose = 0,
        qualifierTotalDraw = 0, finalsTotalWin = 0, finalsContinuationWin = 0, finalsTotalLose = 0, finalsTotalDraw = 0,
        topRankingCount = 0;
    std::vector<RankingDataResponse> topRankingList;
    FIELDS(RankingListData, openKind, matchNumOneDay, limitBattleNum, ruleType, ruleRange, ruleParam, ruleUrl, ruleText,
        userPoint, qualifierTotalWin, qualifierContinuationWin, qualifierTotalLose, qualifierTotalDraw, finalsTotalWin,
        finalsContinuationWin, finalsTotalLose, finalsTotalDraw, topRankingCount, topRankingList)

    CupMatchInfoData() = default;
    // Also notes the present time, because matchNumOneDay is tied to the day on which the reply
    // came.
    explicit CupMatchInfoData(const CupMatchInfoResponse& reply);

    // Reads the clock at each call, so the answer can change at midnight without a new reply; ask
    // again rather than keep it.
    std::optional<int> MatchesLeft() const; // for today; none for as many as the player likes
    // Looks at ruleType and ruleParam alone; ruleRange has no part in the answer. A default
    // record, with rule type 0, admits every deck.
    bool Admits(const DeckData& deck) const;

private:
    // Left out of FIELDS because no reply has such a field; the constructor from a reply sets it.
    Clock::Time _lastUpdateTime{}; // each day has its own matches
};

// Adds nothing to BaseMatchingData but a type of its own; the inherited constructors let it be
// built in the same ways.
struct CupMatchMatchingData : BaseMatchingData {
    using BaseMatchingData::BaseMatchingData;
};

// How a cup ended.
struct CupMatchRankingData : RankingListData {
    int rankingTotal = 0, rankingCount = 0;
    std::vector<RankingDataResponse> rankingList;
    std::string resultBannerImageUrl;
    FIELDS(RankingListData, rankingTotal, rankingCount, rankingList, resultBannerImageUrl)

    CupMatchRankingData() = default;
    explicit CupMatchRankingData(const CupMatchRankingResponse& reply);
};

// A past cup of the player.
struct CupMatchHistoryData {
    int cupMatchId = 0;
    std::string cupMatchName, startDate, termDate;
    int ranking = 0;
    FIELDS(NoBase, cupMatchId, cupMatchName, startDate, termDate, ranking)

    CupMatchHistoryData() = default;
    explicit CupMatchHistoryData(const CupMatchHistoryDataResponse& reply);
};

struct CupMatchHistoryListData {
    std::vector<Shared<CupMatchHistoryData>> cupMatchHistoryList;

    // Only the cup's id is compared here, without the deliver id that the list of present cups
    // needs, as history entries carry none.
    Shared<CupMatchHistoryData> GetCupMatchHistoryData(int cupMatchId) const;
};

struct CupMatchMatchingCpuEndData : MatchingCpuEndData {
    int getPoint = 0, userPoint = 0, ranking = 0, qualifierTotalWin = 0, qualifierTotalLose = 0, qualifierTotalDraw = 0,
        qualifierContinuationWin = 0, finalsTotalWin = 0, finalsTotalLose = 0, finalsTotalDraw = 0,
        finalsContinuationWin = 0;
    FIELDS(MatchingCpuEndData, getPoint, userPoint, ranking, qualifierTotalWin, qualifierTotalLose, qualifierTotalDraw,
        qualifierContinuationWin, finalsTotalWin, finalsTotalLose, finalsTotalDraw, finalsContinuationWin)

    CupMatchMatchingCpuEndData() = default;
    explicit CupMatchMatchingCpuEndData(const CupMatchMatchingCpuEndResponse& reply);
};

} // namespace Game
