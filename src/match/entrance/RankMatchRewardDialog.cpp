/*
 * Shows the player's ranking, the top players and the rewards of a class match or a cup in three
 * tabs. One of the two Init methods copies the data from UserDataManager and opens the first tab;
 * from then on ChangeTab fills the lists. The reward tab shows one kind at a time, and its button
 * steps through them using _shownRewards.
 */
#include "match/entrance/RankMatchRewardDialog.h"
#include "engine/data/Format.h"
#include "framework/util/Util.h"
#include "match/widgets/RankingListContent.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(RankMatchRewardDialog)

void RankMatchRewardDialog::InitFromClassMatch() {
    const auto& info = *UserDataManager::Get()->classMatchInfoData;
    // Takes the part that class match and cup share; the lists and numbers beyond it are copied
    // one by one.
    _info = info;
    _topRankingList = info.topRankingList;
    _terminalRewardList = info.terminalRewardList;
    _totalWin = info.totalWin;
    _classId = info.classId;
    ShowFirst();
}

void RankMatchRewardDialog::InitFromCupMatch() {
    const auto& info = *UserDataManager::Get()->cupMatchInfoData;
    _info = info;
    _topRankingList = info.topRankingList;
    // Wins of both stages count together: 12 in the qualifiers and 3 in the finals make 15.
    _totalWin = info.qualifierTotalWin + info.finalsTotalWin;
    ShowFirst();
}

void RankMatchRewardDialog::OnBegin() {
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    _buttonNextReward->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { SetRewardList(NextRewards()); }});
    CommonDialogBase::OnBegin();
}

void RankMatchRewardDialog::ShowFirst() {
    // The callback is set before the first tab opens, so that this tab is filled as well.
    _tabs->onChange = {this, &RankMatchRewardDialog::ChangeTab};
    _tabs->Open(MY_RANKING);
}

void RankMatchRewardDialog::ChangeTab(int tab) {
    _rankingListFrame->SetActive(tab != REWARDS);
    _rewardListFrame->SetActive(tab == REWARDS);
    if (tab == MY_RANKING) SetMyRankingList();
    if (tab == TOP_RANKING) SetRankingList(_topRankingList, "まだ、だれもいません");
    // Opens with the kind shown last, not always with the first.
    if (tab == REWARDS) SetRewardList(_shownRewards);
}

// ---- the players
void RankMatchRewardDialog::SetRankingList(const std::vector<RankingDataResponse>& players, const char* whenEmpty) {
    const std::string& own = UserSaveData::Get().userUniqueName;
    // Old rows go first, or each change of tab would add to them.
    Kesh::Util::DestroyAllChildren(_rankingListContent);
    for (auto& player : players)
        _rankingListContentTemplate->Make<RankingListContent>(_rankingListContent)
            ->SetRankingContent(player, player.user_unique_name == own);
    // Also written when there are players, to wipe the text of an empty tab shown before.
    _noRankingText->text = players.empty() ? whenEmpty : "";
}

// Below the highest rank of the class match nobody has a place.
void RankMatchRewardDialog::SetMyRankingList() {
    const bool isBelow = _classId > 1;
    // With a _classId of 3, for example, an empty list is passed so that the explanation appears.
    // The player's own row must be added afterwards, since SetRankingList clears the content.
    SetRankingList(isBelow ? std::vector<RankingDataResponse>() : _info.ownRankingList,
        isBelow ? "レジェンドランクに上がると、\n順位がつきます" : "まだ順位がありません");
    if (isBelow) _rankingListContentTemplate->Make<RankingListContent>(_rankingListContent)->SetOutOfRankingMyContent();
}

// ---- the rewards: one kind after the other
RankMatchRewardDialog::Rewards RankMatchRewardDialog::NextRewards() const {
    // The kinds go round: reaching, ranking, terminal and back to reaching. Without terminal
    // rewards, as in a cup, ranking leads straight back.
    if (_shownRewards == REACHING) return RANKING;
    return _shownRewards == RANKING && !_terminalRewardList.empty() ? TERMINAL : REACHING;
}

void RankMatchRewardDialog::SetRewardList(Rewards kind) {
    // Indexed by the kind, so the order must match the values of Rewards.
    constexpr const char* names[] = {"到達報酬", "順位報酬", "最終報酬"};
    // Stored before NextRewards is called below, which works out the button's label from it.
    _shownRewards = kind;
    _rewardTitleText->text = names[kind];
    _nextRewardText->text = names[NextRewards()];
    _winRewardCountText->text = kind == REACHING ? Format("現在{0:#,0}勝", _totalWin) : "";
    if (kind == REACHING) _rewardList->SetReachingRewardList(_info.reachingRewardList, _totalWin);
    if (kind == RANKING) _rewardList->SetRankingRewardList(_info.rankingRewardList, _info.ranking);
    if (kind == TERMINAL) _rewardList->SetTerminalRewardList(_terminalRewardList, _classId);
}

} // namespace Game
