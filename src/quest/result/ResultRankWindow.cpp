/*
 * Shows the player's place in the class match after a rise, with the season rewards around it.
 * SetResult merges the result into a copy of the stored match info, hands that to graph and group
 * list, and uses its reward list both for the short list here and for the dialog with all classes.
 */
#include "quest/result/ResultRankWindow.h"
#include "app/scene/HomeSceneBase.h"
#include "match/widgets/TerminalRewardDialog.h"
#include "server/records/match/ClassMatchConst.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(ResultRankWindow)

void ResultRankWindow::SetResult(const QuestResultData& resultData) {
    // A copy, so the stored info stays as it was; the reward list is still taken from it.
    ClassMatchInfoData info = *UserDataManager::Get()->classMatchInfoData; // from before the match
    info.classRank = resultData.afterRank;
    info.classGroup = resultData.afterGroup;
    info.userPoint = resultData.afterRankPoint;
    // The full amount for the next class: points held plus points missing.
    info.classPoint = resultData.afterRankPoint + resultData.afterNextPoint;
    info.classupMatchState = resultData.classUpMatchState;
    _rankGraph->SetRankGraph(info);
    _rankGroupList->SetGroupList(info.classRank, info.classGroup);
    const int classId = ClassMatchConst::GetClassId(info.classRank, info.classGroup);
    SetRewardList(info.terminalRewardList, classId);
    // The action keeps its own copy of the rewards, since the local info is gone when the button
    // is pressed.
    _buttonRewardList->onClickAction = SoundUISE::With(SEID::DECIDE,
        {this, [this, rewards = info.terminalRewardList, classId] { OpenRewardDialog(rewards, classId); }});
}

// From the player's class down; the last ones stay together.
void ResultRankWindow::SetRewardList(const std::vector<TerminalRewardDataResponse>& rewards, int classId) {
    const size_t rows = std::min(rewards.size(), _rewardContents.size());
    const auto own = std::ranges::find(rewards, classId, &TerminalRewardDataResponse::class_id);
    // With ten rewards, four rows and the player's class at index 8, the start is held at 6, so 6
    // to 9 are shown and no row stays empty. A class that is not in the list starts at 0.
    const size_t first = own == rewards.end() ? 0 : std::min(size_t(own - rewards.begin()), rewards.size() - rows);
    for (size_t i = 0; i < _rewardContents.size(); ++i) {
        _rewardContents[i]->Object()->SetActive(i < rows);
        if (i >= rows) continue;
        const auto& reward = rewards[first + i];
        _rewardContents[i]->SetClassReward(reward, reward.class_id == classId);
    }
}

void ResultRankWindow::OpenRewardDialog(const std::vector<TerminalRewardDataResponse>& rewards, int classId) {
    const auto dialog = HomeSceneBase::MakeDialog<TerminalRewardDialog>(_rewardListDialogTemplate);
    dialog->SetRewardList(rewards, classId);
    dialog->OpenWindow(_buttonRewardList->Object()->WorldPosition(), nullptr);
}

} // namespace Game
