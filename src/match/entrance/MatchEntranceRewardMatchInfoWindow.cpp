/*
 * Shows the rewards for the player's wins and, on each frame, the time left until the end set by
 * SetMatchInfo.
 */
#include "match/entrance/MatchEntranceRewardMatchInfoWindow.h"
#include "match/entrance/MatchTexts.h"
#include "server/records/match/RewardMatchData.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(MatchEntranceRewardMatchInfoWindow)

void MatchEntranceRewardMatchInfoWindow::SetMatchInfo(const RewardMatchData& match) {
    const auto player = UserDataManager::Get();
    const auto& info = *player->rewardMatchInfoData;
    // Turns the remaining seconds into a moment on the clock, which OnFrame can compare against
    // without counting.
    _end = Clock::Now() + std::chrono::seconds(player->rewardMatchListData->GetRemainingSeconds(match));
    _rewardList->SetReachingRewardList(info.reachingRewardList, info.totalWin);
}

void MatchEntranceRewardMatchInfoWindow::OnFrame() {
    _remainingTimeText->text = "開催期間残り" + MatchTexts::Until(_end);
}

} // namespace Game
