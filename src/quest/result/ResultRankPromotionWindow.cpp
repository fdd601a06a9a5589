/*
 * Shows how a promotion series stands, read from a string that holds one character for each match
 * played.
 */
#include "quest/result/ResultRankPromotionWindow.h"
#include "engine/data/Format.h"
#include "match/widgets/ClassName.h"

namespace Game {
CLASS(ResultRankPromotionWindow)

void ResultRankPromotionWindow::SetResult(const QuestResultData& resultData) {
    constexpr int matches = 5, needed = 3;
    const std::string& state = resultData.classUpMatchState;
    const int played = int(state.size()), won = ClassMatchConst::GetPromotionWins(state);
    _currentRankText->text = ClassName(resultData.afterRank, resultData.afterGroup);
    _winCountText->text = Format("{0}戦 <color=#FFCF00FF>{1}</color>勝", played, won);
    // After three matches with two won, this says that one win out of the remaining two is needed.
    _nextWinText->text = Format("残り{0}戦中<color=#FFCF00FF>{1}</color>勝で昇格", matches - played, needed - won);
    // A '1' is a win; other marks keep the sprite they have.
    for (size_t i = 0; i < _matchMarks.size() && i < state.size(); ++i)
        if (state[i] == '1') _matchMarks[i]->sprite = _winSprite;
}

} // namespace Game
