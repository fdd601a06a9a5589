/*
 * Turns the closing record of a season or a cup into what the ceremony shows: the ranking rows,
 * the standing and place as rich text, and the player's rewards. Both constructors share
 * SetRankingList and SetPlace. A season is told by class unless its rank is 1, which is told by
 * place as a cup is.
 */
#include "match/season/FinalRanking.h"
#include "engine/data/Format.h"
#include "server/masters/MasterClassSettingData.h"
#include "server/save/UserSaveData.h"

namespace Game {

FinalRanking::FinalRanking(const ClassMatchRankingData& data) : bannerUrl(data.resultBannerImageUrl) {
    SetRankingList(data, data.rankingList);
    standing = MasterClassSettingData::GetClassRankName(data.classRank, false) + "<size=30>ランク</size>";
    hasClass = data.classRank != 1;
    if (hasClass)
        place = MasterClassSettingData::GetClassGroupName(data.classGroup, false) +
                (data.classGroup > 0 ? "<size=30>クラス</size>" : ""); // 昇格戦 is none
    else
        SetPlace(data);
    // This has to come after SetPlace: that one assigns rewardList, while these items are appended
    // and would be lost.
    const int classId = ClassMatchConst::GetClassId(data.classRank, data.classGroup);
    const auto own = std::ranges::find(data.terminalRewardList, classId, &TerminalRewardDataResponse::class_id);
    if (own != data.terminalRewardList.end()) std::ranges::copy(own->item_list, std::back_inserter(rewardList));
}

FinalRanking::FinalRanking(const CupMatchRankingData& data)
    : standing("ランキング"), bannerUrl(data.resultBannerImageUrl) {
    SetRankingList(data, data.rankingList);
    SetPlace(data);
}

void FinalRanking::SetRankingList(const RankingListData& data, const std::vector<RankingDataResponse>& best) {
    const std::string& own = UserSaveData::Get().userUniqueName;
    const auto find = [&](auto& players) {
        return std::ranges::find(players, own, &RankingDataResponse::user_unique_name);
    };
    rankingList = best;
    // An empty ranking stays empty. Otherwise a player at place 250 under a list of 100 becomes
    // row 101.
    if (best.empty() || find(best) != best.end()) return;
    const auto row = find(data.ownRankingList);
    if (row != data.ownRankingList.end()) rankingList.push_back(*row);
}

void FinalRanking::SetPlace(const RankingListData& data) {
    place = Format("{0:#,0}<size=30>位</size>", data.ranking);
    if (data.ranking < 1) return;
    // The first band that has the place decides, even if a later one has it too.
    const auto band = std::ranges::find_if(data.rankingRewardList, [&](auto& band) { return band.Has(data.ranking); });
    if (band != data.rankingRewardList.end()) rewardList = band->item_list;
}

std::span<const RankingDataResponse> FinalRanking::Best() const {
    // Asking a span for more than it has is undefined, so two rows give two.
    return std::span(rankingList).first(std::min<size_t>(rankingList.size(), 3));
}

} // namespace Game
