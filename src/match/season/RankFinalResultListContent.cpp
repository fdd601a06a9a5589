/*
 * Writes a player's place, name and points into one row and shows the frame when the row is the
 * player's own.
 */
#include "match/season/RankFinalResultListContent.h"
#include "engine/data/Format.h"

namespace Game {
CLASS(RankFinalResultListContent)

void RankFinalResultListContent::SetRankingContent(const RankingDataResponse& rankData, bool isMyRank) {
    _rankNumText->text = Format("{0}位", rankData.ranking);
    _playerNameText->text = rankData.user_name;
    // 12345 points read "12,345pt".
    _pointNumText->text = Format("{0:#,0}pt", rankData.point);
    _myRankFrame->SetActive(isMyRank);
}

} // namespace Game
