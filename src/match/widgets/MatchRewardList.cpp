/*
 * Builds a list of rewards for wins, for ranking bands or for classes. Each setter empties the
 * content, makes a row per record, and notes the index of the row that matters to the player. It
 * then passes this index to ShowRow, which measures the rows and so has to come last.
 */
#include "match/widgets/MatchRewardList.h"
#include "engine/data/Format.h"
#include "engine/ui/LineLayout.h"
#include "framework/util/Util.h"
#include "units/item/WinRewardContent.h"

namespace Game {
CLASS(MatchRewardList)

void MatchRewardList::SetReachingRewardList(const std::vector<ReachingRewardDataResponse>& rewards, int wins) {
    Kesh::Util::DestroyAllChildren(_content);
    size_t next = 0; // the first one that is not reached
    while (next < rewards.size() && rewards[next].win_num <= wins) ++next;
    for (size_t i = 0; i < rewards.size(); ++i)
        _rewardContentTemplate->Make<WinRewardContent>(_content)->SetReward(
            Format("{0}勝目", rewards[i].win_num), {rewards[i].GetItemTypeData()}, i == next, i < next);
    ShowRow(next);
}

static std::string PlacesOf(const RankingRewardDataResponse& band) {
    const int upper = band.ranking_upper, lower = band.ranking_lower;
    return lower < 1        ? Format("{0:#,0}位 ～", upper)
           : lower == upper ? Format("{0:#,0}位", upper)
                            : Format("{0:#,0}位 ～\n{1:#,0}位", upper, lower);
}

void MatchRewardList::SetRankingRewardList(const std::vector<RankingRewardDataResponse>& bands, int ranking) {
    Kesh::Util::DestroyAllChildren(_content);
    // Stays 0 if no band holds the ranking; the list then shows its top, with no row lit.
    size_t own = 0;
    for (size_t i = 0; i < bands.size(); ++i) {
        const auto& band = bands[i];
        const bool isOwn = band.Has(ranking);
        if (isOwn) own = i;
        _rewardContentTemplate->Make<WinRewardContent>(_content)->SetReward(
            PlacesOf(band), band.item_list, isOwn, false);
    }
    ShowRow(own);
}

void MatchRewardList::SetTerminalRewardList(const std::vector<TerminalRewardDataResponse>& classes, int classId) {
    Kesh::Util::DestroyAllChildren(_content);
    size_t own = 0;
    for (size_t i = 0; i < classes.size(); ++i) {
        const bool isOwn = classes[i].class_id == classId;
        if (isOwn) own = i;
        _rewardContentTemplate->Make<WinRewardContent>(_content)->SetClassReward(classes[i], isOwn);
    }
    ShowRow(own);
}

// All rows have one height. None is cut: the list begins and ends between two of them.
void MatchRewardList::ShowRow(size_t index) {
    const auto rows = _content->GetAllBelow<WinRewardContent>(true);
    // A single row needs no scrolling, and the division by size - 1 below needs at least two.
    if (rows.size() < 2) return;
    // Comes before the measuring, since the first row's height is used for all of them.
    WinRewardContent::AlignSizes(rows);
    const auto layout = _content->Get<VerticalLayout>();
    // The length of the content that doesn't fit into the view around it.
    const float hidden = layout->ContentLength(LayoutPart::upright) - _content->Parent()->Size().y;
    if (hidden <= 0) return;
    const float row = rows.front()->Object()->Size().y + layout->spacing;
    // The index may be one past the last row when every reward is reached, hence the limit.
    const float part = float(std::min(index, rows.size() - 1)) / float(rows.size() - 1);
    // Position 1 is the top and 0 the bottom. With 11 rows of 100 and no spacing in a view of 500,
    // 600 are hidden; index 4 wants 240 of them, which rounds to 2 rows or 200, so the position is
    // about 0.67.
    _scrollView->SetVerticalPosition(1 - std::round(part * hidden / row) * row / hidden);
}

} // namespace Game
