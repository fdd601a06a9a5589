/*
 * Shows a player's standing from one record: the ribbon goes to the rank's place on the ladder,
 * and one of two groups tells the way up, by points or by promotion matches. The texts and the
 * gauge of both groups are filled even while hidden.
 */
#include "match/widgets/ClassMatchRankGraph.h"
#include "engine/data/Format.h"
#include "server/masters/MasterClassSettingData.h"

namespace Game {
CLASS(ClassMatchRankGraph)

// A rank that the ladder lacks has no ribbon.
void ClassMatchRankGraph::MoveRibbon(int rank) {
    const bool isOnLadder = rank >= 1 && size_t(rank) <= _rankRibbonPosition.size();
    _rankRibbonContainer->SetActive(isOnLadder);
    if (!isOnLadder) return;
    const auto& place = _rankRibbonPosition[size_t(rank - 1)];
    _ribbonRankText->text = MasterClassSettingData::GetClassRankName(rank, true);
    // The ribbon becomes a sibling of the crest here, so the crest can be put last only after
    // this.
    _rankRibbonContainer->SetParent(place, Keep::local);
    const auto crest = place->Find("Crest"); // lies on the ribbon
    crest->SetLast();
    crest->SetScale({1.45f, 1.45f, 1});
}

void ClassMatchRankGraph::SetRankGraph(const ClassMatchInfoData& info) {
    MoveRibbon(info.classRank);
    // Rank 1 has no classes, so both groups stay hidden there. Above it, group 0 shows the
    // promotion matches and 1 or more the points.
    const bool hasClasses = info.classRank > 1;
    _pointGroup->SetActive(hasClasses && info.classGroup > 0);
    _rankUpGroup->SetActive(hasClasses && info.classGroup < 1);
    _nowRankPointText->text = Format("{0:#,0}", info.userPoint);
    _nextRankPointText->text = Format("あと{0:#,0}", info.classPoint - info.userPoint);
    // With 300 of 1,200 points, 900 are still to go and the gauge stands at 0.25. The check avoids
    // a division by zero.
    _nextRankPointGauge->SetGaugeRatio(info.classPoint > 0 ? float(info.userPoint) / float(info.classPoint) : 0);
    _rankUpWinText->text = Format("<color=#FFD23CFF>{0}</color>戦中 <color=#FFD23CFF>{1}</color>勝",
        info.classupMatchState.size(), ClassMatchConst::GetPromotionWins(info.classupMatchState));
}

} // namespace Game
