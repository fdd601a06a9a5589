/*
 * Gathers what the ends of class, cup and reward matches against the computer have in common, so
 * that their own records only add points, wins and standing.
 */
#pragma once
#include "server/battle/GameSocketResults.h"
#include "server/records/match/BaseMatchingData.h"

namespace Game {

// What every match against the computer brings.
struct MatchingCpuEndData : BaseMatchingData {
    int getExperience = 0, userLevel = 0, userExperience = 0, userLevelBefore = 0, userExperienceBefore = 0;
    int userGold = 0, rewardGold = 0, reachingRewardCount = 0;
    std::vector<GameSocket::ItemTypeList> reachingRewardList;
    int deckFriendlyCount = 0;
    std::vector<GameSocket::DeckFriendlyList> deckFriendlyList;
    // Lists this struct's own members only; NoBase means that those of BaseMatchingData are not
    // named here.
    FIELDS(NoBase, getExperience, userLevel, userExperience, userLevelBefore, userExperienceBefore, userGold,
        rewardGold, reachingRewardCount, reachingRewardList, deckFriendlyCount, deckFriendlyList)
};

} // namespace Game
