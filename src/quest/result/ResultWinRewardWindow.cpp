/*
 * Shows what a number of victories has just earned and what comes next. A reward counts as reached
 * only at exactly its number of wins; the next is the first in the list that needs more, so the
 * list has to be in rising order.
 */
#include "quest/result/ResultWinRewardWindow.h"
#include "engine/data/Format.h"
#include "units/item/RewardIcon.h"

namespace Game {
CLASS(ResultWinRewardWindow)

void ResultWinRewardWindow::SetResult(int winCount, const std::vector<ReachingRewardDataResponse>& rewards) {
    const RewardIcon icons{_itemIconTemplate, _unitIconTemplate};
    const auto reached = std::ranges::find(rewards, winCount, &ReachingRewardDataResponse::win_num);
    // With rewards at 3, 5 and 10 wins, a count of 4 has reached none and looks forward to 5.
    const auto next = std::ranges::find_if(rewards, [&](auto& reward) { return reward.win_num > winCount; });
    const bool hasReached = reached != rewards.end(), hasNext = next != rewards.end();
    _winCountText->text = Format("{0}勝達成！", winCount);
    _getRewardElement->SetActive(hasReached);
    if (hasReached) icons.Add(reached->GetItemTypeData(), _getRewardIconContainer);
    _nextRewardContainer->SetActive(hasNext);
    _rewardCompleteContainer->SetActive(!hasNext);
    if (!hasNext) return;
    _nextCountText->text = Format("{0}勝達成", next->win_num);
    icons.Add(next->GetItemTypeData(), _nextRewardIconContainer);
}

} // namespace Game
