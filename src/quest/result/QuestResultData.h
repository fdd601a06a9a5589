#pragma once
#include "server/records/match/MatchType.h"
#include "server/records/match/RankingDataResponse.h"
#include "server/records/quest/QuestEndData.h"

#include <deque>

namespace Game {

// A kind of result. Each has a window of its own.
enum class RESULT_TYPE : int {
    RANK, // the place on the ladder after a rise, and what it brings at the end of the season
    RANK_POINT,
    RANK_PROMOTION, // how the promotion matches stand
    RANK_CLASSUP,
    RANK_RANKUP,
    CUP_POINT,
    WIN, // the reward for so many wins
    EXP
};

// What a battle has brought, and in which windows it is told.
struct QuestResultData {
    int getExp = 0;
    int beforeLv = 0, beforeExp = 0, beforeExpNext = 0; // experience within the level, and what is missing to the next
    int afterLv = 0, afterExp = 0, afterExpNext = 0;
    int getMoney = 0, afterMoney = 0;
    std::vector<DeckFriendlyDataResponse> friendlyList;
    std::deque<RESULT_TYPE> resultQueue;

    // ---- of a quest
    bool isQuestRewardView = false;
    std::vector<ItemTypeDataResponse> questFirstRewardList, questCompleteRewardList, questClearRewardList;

    // ---- of a match
    MATCH_TYPE matchType = MATCH_TYPE::CLASS_MATCH;
    int matchId = 0, deliverId = 0;
    int totalWin = 0, continuationWin = 0;
    int beforeRank = 0, beforeGroup = 0, beforeRankPoint = 0, beforeNextPoint = 0; // points, and what is missing
    int afterRank = 0, afterGroup = 0, afterRankPoint = 0, afterNextPoint = 0;
    int getRankPoint = 0;
    std::string classUpMatchState; // "1" for a win, one letter a promotion match
    std::vector<ReachingRewardDataResponse> reachingRewardList;

    // Three promotion matches were not won.
    bool HasMissedPromotion() const { return afterRank == beforeRank && afterGroup > beforeGroup; }

    // Of a quest, and of new levels of closeness.
    std::vector<ItemTypeDataResponse> AllRewards() const {
        std::vector<ItemTypeDataResponse> all;
        for (auto* rewards : {&questFirstRewardList, &questCompleteRewardList, &questClearRewardList})
            all.insert(all.end(), rewards->begin(), rewards->end());
        for (auto& friendly : friendlyList) all.push_back(friendly.GetItemTypeData());
        return all;
    }
};

} // namespace Game
