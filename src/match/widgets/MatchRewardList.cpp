#include "match/widgets/MatchRewardList.h"
#include "engine/data/Format.h"
#include "framework/util/Util.h"
#include "ui/item/WinRewardContent.h"

namespace Game {
CLASS(MatchRewardList)

void MatchRewardList::SetReachingRewardList(const std::vector<ReachingRewardDataResponse>& rewards, int wins) {
    Kesh::Util::DestroyAllChildren(_content);
    size_t next = 0; // the first one that is not reached
    while (next < rewards.size() && rewards[next].win_num <= wins) ++next;
    for (size_t i = 0; i < rewards.size(); ++i)
        _rewardContentTemplate->Make<WinRewardContent>(_content)->SetReward(
            Format("{0}勝目", rewards[i].win_num), {rewards[i].GetItemTypeData()}, i == next, i < next);
    ShowRow(next, rewards.size());
}

// All rows have one height.
void MatchRewardList::ShowRow(size_t index, size_t rows) {
    if (rows > 1) _scrollView->SetVerticalPosition(1 - float(std::min(index, rows - 1)) / float(rows - 1));
}

} // namespace Game
