/*
 * Sets the texts for a rise in class: the rank held after the match, and the class groups before
 * and after it, side by side for comparison.
 */
#include "quest/result/ResultRankClassUpWindow.h"
#include "server/masters/MasterClassSettingData.h"

namespace Game {
CLASS(ResultRankClassUpWindow)

void ResultRankClassUpWindow::SetResult(const QuestResultData& resultData) {
    using Names = MasterClassSettingData;
    _currentRankText->text = "現在：" + Names::GetClassRankName(resultData.afterRank, true);
    _beforeClassText->text = Names::GetClassGroupName(resultData.beforeGroup, true);
    _afterClassText->text = Names::GetClassGroupName(resultData.afterGroup, true);
}

} // namespace Game
