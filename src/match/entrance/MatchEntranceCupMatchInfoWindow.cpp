/*
 * Shows the player's results in a cup, its rules and the time left in its stage. SetMatchInfo
 * fills what stays the same and keeps a copy of the match with its end. OnFrame then rebuilds the
 * rules and the remaining time from these and the current cup info.
 */
#include "match/entrance/MatchEntranceCupMatchInfoWindow.h"
#include "engine/data/Format.h"
#include "engine/time/Clock.h"
#include "match/entrance/MatchTexts.h"
#include "match/widgets/ClassName.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(MatchEntranceCupMatchInfoWindow)
using Kind = CUP_MATCH_KIND;
using Interval = CUP_MATCH_PARAM;

static std::string LeftToday(const CupMatchInfoData& info) {
    // Without a value there is no line about today; 0 is a value and says that no more matches are
    // possible.
    const auto left = info.MatchesLeft();
    if (!left) return {};
    return *left > 0 ? Format("\n\n今日はあと{0}戦できます。", *left) : "\n\n今日はもう戦えません。";
}

void MatchEntranceCupMatchInfoWindow::SetMatchInfo(const CupMatchData& match) {
    const auto& info = *UserDataManager::Get()->cupMatchInfoData;
    const bool isBefore =
        match.openKind == Kind::PRE || (match.openKind == Kind::INTERVAL && match.openParam == Interval::PRE);
    // Draws count as losses: 3 wins, 1 loss and 1 draw are shown as 5 matches, 3 won and 2 lost.
    const int won = info.finalsTotalWin, lost = info.finalsTotalLose + info.finalsTotalDraw;
    _beforeNoCountObj->SetActive(isBefore);
    _countObj->SetActive(!isBefore);
    _nowRankNumText->text = PlaceName(info.ranking);
    _pointNumText->text = Format("{0:#,0}pt", info.userPoint);
    _battleCountNumText->text = Format("{0}戦{1}勝{2}敗", won + lost, won, lost);
    _ruleTitleText->text = Format("◆{0}ルール", match.cupMatchName);
    _match = match;
    // A date that can't be read becomes year one, so the stage counts as over and OnFrame leaves
    // out today's matches.
    _end = Clock::FromText(match.termDatetime).value_or(Clock::yearOne);
}

// At midnight, there are new matches.
void MatchEntranceCupMatchInfoWindow::OnFrame() {
    const auto& info = *UserDataManager::Get()->cupMatchInfoData;
    const bool isFought = _match.openKind == Kind::PRE || _match.openKind == Kind::MAIN;
    _matchRuleText->text = info.ruleText + (isFought && Clock::Now() < _end ? LeftToday(info) : "");
    ShowTime();
}

void MatchEntranceCupMatchInfoWindow::ShowTime() {
    const bool isInterval = _match.openKind == Kind::INTERVAL;
    if (isInterval) _remainingTimeText->color = Color{1, 0.42f, 0.42f, 1};
    // While results are being added up there is nothing to count down to, so the end is not shown.
    if (isInterval && _match.openParam == Interval::AGGREGATING) return void(_remainingTimeText->text = "集計中");
    const char* stage = _match.openKind == Kind::MAIN                      ? "本戦開催中 残り期間"
                        : _match.openKind == Kind::PRE                     ? "前哨戦開催中 残り期間"
                        : isInterval && _match.openParam == Interval::MAIN ? "本戦準備中 開催まで"
                        : isInterval && _match.openParam == Interval::PRE  ? "前哨戦準備中 開催まで"
                                                                           : "";
    _remainingTimeText->text = Format("{0} {1}", stage, MatchTexts::Until(_end));
}

} // namespace Game
