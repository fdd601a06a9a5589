// What a match brings besides: points, a higher class or rank, and rewards for so many victories.
#include "engine/draw/Atlas.h"
#include "engine/input/Input.h"
#include "framework/sound/SoundUtil.h"
#include "match/widgets/MatchTypeContent.h"
#include "match/widgets/RankUpDialog.h"
#include "quest/result/QuestResultScene.h"
#include "quest/result/ResultRankClassUpWindow.h"
#include "quest/result/ResultRankPointWindow.h"
#include "quest/result/ResultRankPromotionWindow.h"
#include "quest/result/ResultRankWindow.h"
#include "quest/result/ResultWinRewardWindow.h"
#include "server/records/home/CountryConst.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

using Kesh::SoundUtil;

namespace Game {

// ---- one window after the other, below the banner of the match
void QuestResultScene::SetMatchBanner() {
    // The atlas is added by the task only for a battle with a match result, and only such a battle
    // queues the windows that come here. A cup is found by two ids, the other kinds by one.
    const auto player = UserDataManager::Get();
    const auto atlas = task()->assetResourceManager->GetAsset<Atlas>("QUEST_BANNER", "atlas");
    const int id = _resultData.matchId;
    auto& banner = *_matchTypeContent;
    if (_resultData.matchType == MATCH_TYPE::CLASS_MATCH)
        banner.InitContent(*atlas, player->classMatchListData->GetClassMatchData(id), nullptr);
    else if (_resultData.matchType == MATCH_TYPE::CUP_MATCH)
        banner.InitContent(*atlas, player->cupMatchListData->GetCupMatchData(id, _resultData.deliverId), nullptr);
    else
        banner.InitContent(*atlas, player->rewardMatchListData->GetRewardMatchData(id), nullptr);
}

// The caller fills the window first. It is made active before the wait, so that the loading screen
// gives way to a finished window. _shownMatchResult tells ShowResult to offer the footer and
// CloseMatchResult what to hide.
Routine QuestResultScene::OpenMatchResult(Ref<SceneObject> window) {
    SetMatchBanner();
    _matchResultView->SetActive(true);
    window->SetActive(true);
    Input::AwaitGlance();
    _shownMatchResult = window;
    co_await Opened();
}

// Needs a shown window, as the pointer is used unchecked. Clearing it in the same step marks that
// no match window is up any more.
void QuestResultScene::HideMatchResult() {
    std::exchange(_shownMatchResult, nullptr)->SetActive(false);
    _matchResultView->SetActive(false);
    _matchResultFooter->SetSlideOut(true, SlideHideObject::SlideOutDirection::NONE);
}

void QuestResultScene::CloseMatchResult() {
    // HideMatchResult has cleared the pointer by then. Without this test a second tap would take
    // another entry off the queue and start two windows at once.
    if (!_shownMatchResult) return; // a second tap
    HideMatchResult();
    NextResult();
}

// Waits one second before counting. A tap during the pause ends only the pause; the button then
// comes back with a new action, and another tap skips the count itself.
Routine QuestResultScene::CountPoints(Ref<ResultCupPointWindow> window) {
    Tween pause = Tween::RealDelay(Ref(this), 1, nullptr);
    SetSkipButton({this, [pause]() mutable { pause.Complete(); }});
    co_await Until{[pause] { return !pause.IsRunning(); }};
    co_await Skippable(window->CountDownPointResultRoutine(), {window, &ResultCupPointWindow::SkipCountDownPoint});
}

// ---- the class match
Routine QuestResultScene::SetRankPointResultRoutine() {
    const auto& data = _resultData;
    _rankPointResultWindow->InitPointResult(data);
    co_await OpenMatchResult(_rankPointResultWindow->Object());
    co_await CountPoints(_rankPointResultWindow);
    // The same two comparisons by which QueueRankResults puts a rise behind the points. When one
    // holds, hiding the window makes ShowResult go on without a tap; otherwise the points stay
    // until they are closed.
    if (data.afterRank < data.beforeRank || data.afterGroup < data.beforeGroup)
        HideMatchResult(); // the rise itself follows
}

Routine QuestResultScene::SetPromotionResultRoutine() {
    _rankPromotionResultWindow->SetResult(_resultData);
    co_await OpenMatchResult(_rankPromotionResultWindow->Object());
}

Routine QuestResultScene::SetClassUpResultRoutine() {
    _rankClassUpResultWindow->SetResult(_resultData);
    co_await OpenMatchResult(_rankClassUpResultWindow->Object());
    // Played after the wait in OpenMatchResult, so the jingle does not sound behind the loading
    // screen.
    SoundUtil::PlaySE(_rankUpJingle);
}

// Uses a dialog and leaves _shownMatchResult null, so ShowResult goes on to the next kind as soon
// as the dialog is destroyed.
Routine QuestResultScene::SetRankUpResultRoutine() {
    const int countryId = CountryConst::Shown(UserDataManager::Get()->userInfoData->userRegion);
    RankUpDialog::AddAssets(*task(), countryId);
    // The list is empty because no reward is shown here; the wait is for what AddAssets has added.
    co_await task()->LoadItemTypeListImageCoroutine({});
    // This can be the first thing shown: a rise out of group 0 queues no points before it.
    co_await Opened();
    const auto dialog = MakeDialog<RankUpDialog>(_rankUpDialogTemplate);
    dialog->SetDialog(_resultData.beforeRank, _resultData.afterRank, countryId);
    dialog->OpenWindow(DialogCenter(), nullptr);
    SoundUtil::PlaySE(_rankUpJingle);
    co_await IsClosed(dialog);
}

// Gathers the items of all entries in the list into one, so that a single wait loads their
// pictures before the window is filled.
Routine QuestResultScene::SetRankResultRoutine() {
    HomeSceneBaseTask::RewardList rewards;
    for (auto& end : UserDataManager::Get()->classMatchInfoData->terminalRewardList)
        rewards.insert(rewards.end(), end.item_list.begin(), end.item_list.end());
    co_await task()->LoadItemTypeListImageCoroutine(std::move(rewards));
    _rankResultWindow->SetResult(_resultData);
    co_await OpenMatchResult(_rankResultWindow->Object());
}

// ---- cups, and victories of all kinds
Routine QuestResultScene::SetCupPointResultRoutine() {
    // Unlike the points of a class match, this window never hides itself and stays until the
    // player closes it.
    _cupPointResultWindow->InitPointResult(_resultData);
    co_await OpenMatchResult(_cupPointResultWindow->Object());
    co_await CountPoints(_cupPointResultWindow);
}

// The list may be empty after a reward match. The window opens all the same, with the number of
// wins.
Routine QuestResultScene::SetWinRewardResultRoutine() {
    HomeSceneBaseTask::RewardList rewards;
    for (auto& reward : _resultData.reachingRewardList) rewards.push_back(reward.GetItemTypeData());
    co_await task()->LoadItemTypeListImageCoroutine(std::move(rewards));
    _winRewardResultWindow->SetResult(_resultData.totalWin, _resultData.reachingRewardList);
    co_await OpenMatchResult(_winRewardResultWindow->Object());
    SoundUISE::PlaySe(SEID::REWARD_GET);
}

} // namespace Game
