/*
 * Shows the player's place in a season and rewrites the remaining time on each frame, against the
 * end that SetMatchInfo works out once.
 */
#include "match/entrance/MatchEntranceClassMatchInfoWindow.h"
#include "match/entrance/MatchTexts.h"
#include "match/widgets/ClassName.h"
#include "server/records/match/ClassMatchData.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(MatchEntranceClassMatchInfoWindow)

void MatchEntranceClassMatchInfoWindow::SetMatchInfo(const ClassMatchData& match) {
    const auto player = UserDataManager::Get();
    const auto& info = *player->classMatchInfoData;
    // Rank 1 shows the top info in place of the group list, and only the visible one is filled.
    const bool isTop = info.classRank == 1;
    _rankGraph->SetRankGraph(info);
    _rankGroupList->Object()->SetActive(!isTop);
    _topRankInfo->Object()->SetActive(isTop);
    if (isTop)
        _topRankInfo->SetTopRankInfo(info);
    else
        _rankGroupList->SetGroupList(info.classRank, info.classGroup);
    _nowRankNumText->text = ClassName(info.classRank, info.classGroup) + (isTop ? " " + PlaceName(info.ranking) : "");
    // Seconds left become a fixed moment, so OnFrame needs no counter.
    _end = Clock::Now() + std::chrono::seconds(player->classMatchListData->GetRemainingSeconds(match));
}

void MatchEntranceClassMatchInfoWindow::OnFrame() {
    _remainingTimeText->text = "開催期間残り" + MatchTexts::Until(_end);
}

} // namespace Game
