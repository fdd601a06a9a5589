#pragma once
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"

#include <span>

namespace Game {

// How a season or a cup has ended, and what that means for the player.
struct FinalRanking {
    FinalRanking() = default;
    explicit FinalRanking(const ClassMatchRankingData& data);
    explicit FinalRanking(const CupMatchRankingData& data);

    std::vector<RankingDataResponse> rankingList; // from the best on; the player comes last when the list is too short
    std::vector<ItemTypeDataResponse> rewardList; // the player's own
    std::string standing, place;                  // where the player was: "ブロンズランク" and "Bクラス", or a place
    bool hasClass = false;                        // `place` is one
    std::string bannerUrl;

    std::span<const RankingDataResponse> Best() const; // three at the most

private:
    void SetRankingList(const RankingListData& data, const std::vector<RankingDataResponse>& best);
    void SetPlace(const RankingListData& data);
};

} // namespace Game
