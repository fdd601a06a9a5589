/*
 * Runs the result screen from start to exit. OnStart chooses the intake for a quest or for a
 * match, which fills _resultData and its queue. NextResult takes one kind off the queue and
 * ShowResult plays its window; a footer button then calls NextResult again, or ShowResult does so
 * itself. Once the queue is empty, NextScene leaves. The flag _isOpen and the pointer
 * _shownMatchResult are shared by these steps, so window routines must keep them true to what is
 * on the screen.
 */
#include "quest/result/QuestResultScene.h"
#include "app/media/BgmManager.h"
#include "engine/app/Analytics.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/widgets/MatchTypeContent.h"
#include "quest/result/ResultExpWindow.h"
#include "quest/result/ResultRankClassUpWindow.h"
#include "quest/result/ResultRankPointWindow.h"
#include "quest/result/ResultRankPromotionWindow.h"
#include "quest/result/ResultRankWindow.h"
#include "quest/result/ResultWinRewardWindow.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/story/AdvSceneTask.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(QuestResultScene)
SCREEN(QuestResultSceneTask)

const GameSocket::BattleResultData* QuestResultScene::BattleResult() const {
    return As<QuestResultSceneTask>(task())->battleResult.get();
}

// Without a battle result this is false, so a missing battle is treated like one that was not won.
bool QuestResultScene::HasWon() const {
    return BattleResult() && BattleResult()->state == GameSocket::BattleState::WIN;
}

void QuestResultScene::OnStart() {
    BindClose(_buttonExpResultClose, _expResultView);
    _buttonMatchResultClose->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &QuestResultScene::CloseMatchResult});
    ResetSkipButton();
    // Must be taken before an intake routine requests the user info again: ShowResults and
    // OpenLevelUpDialog compare this with the later state.
    _beforeUserInfo = UserDataManager::Get()->userInfoData;

    const auto* result = BattleResult();
    const auto quest = SearchStack<QuestStageSelectSceneStack>();
    if (result) ShowStage(result->stage_id);
    // InitQuestResultRoutine uses both the result and the quest stack unchecked, so it may start
    // only when both exist. The match routine copes with a missing result.
    if (!result || !quest) {
        BgmManager::Play("ID_BGM_MATCH");
        StartRoutine(InitMatchResultRoutine());
        return;
    }
    BgmManager::Play("ID_BGM_TOP");
    Analytics::Event(
        "quest", Format("{0}_{1}_{2}", quest->_questId, quest->_questSectionId, quest->_questDeliverId), 1);
    StartRoutine(InitQuestResultRoutine());
}

void QuestResultScene::ShowStage(int stageId) {
    _bgImage->sprite = GetAssetSprite(Format("ID_BG{0:00}", stageId), "bg");
}

// ---- one window after another
void QuestResultScene::NextResult() {
    // The entry is removed before its window opens, so an empty queue during a window means that
    // this window is the last one.
    auto& queue = _resultData.resultQueue;
    if (queue.empty()) return NextScene();
    const RESULT_TYPE type = queue.front();
    queue.pop_front();
    StartRoutine(ShowResult(type));
}

// The way on follows each window, whatever has failed in it.
Routine QuestResultScene::ShowResult(RESULT_TYPE type) {
    switch (type) {
    case RESULT_TYPE::RANK: co_await SetRankResultRoutine(); break;
    case RESULT_TYPE::RANK_POINT: co_await SetRankPointResultRoutine(); break;
    case RESULT_TYPE::RANK_PROMOTION: co_await SetPromotionResultRoutine(); break;
    case RESULT_TYPE::RANK_CLASSUP: co_await SetClassUpResultRoutine(); break;
    case RESULT_TYPE::RANK_RANKUP: co_await SetRankUpResultRoutine(); break;
    case RESULT_TYPE::CUP_POINT: co_await SetCupPointResultRoutine(); break;
    case RESULT_TYPE::WIN: co_await SetWinRewardResultRoutine(); break;
    case RESULT_TYPE::EXP: co_await SetExpResultRoutine(); break;
    }
    co_await Opened();
    constexpr auto ownWay = SlideHideObject::SlideOutDirection::NONE;
    // _shownMatchResult is null when the routine has hidden its window or used only a dialog. With
    // RANK_POINT and RANK_CLASSUP queued, the first hides itself and the second follows without a
    // tap.
    if (type == RESULT_TYPE::EXP)
        _expResultFooter->SetSlideIn(false, ownWay);
    else if (_shownMatchResult)
        _matchResultFooter->SetSlideIn(false, ownWay);
    else
        NextResult(); // a new class or rank leads on by itself
}

// ReadyEnd is called only while the screen is not yet open; OnOpening then sets the flag. Later
// calls return a condition that is already met, so a routine need not know whether it is the
// first.
Until QuestResultScene::Opened() {
    if (!_isOpen) task()->ReadyEnd();
    return {[this] { return _isOpen; }};
}

void QuestResultScene::BindClose(const Ref<PushZoomButton>& button, const Ref<SceneObject>& view) {
    button->onClickAction = SoundUISE::With(SEID::DECIDE, Action(this, [this, view] {
        if (!_resultData.resultQueue.empty()) view->SetActive(false); // the last one stays until the screen is gone
        NextResult();
    }));
}

void QuestResultScene::SetSkipButton(Action<> skipAction) {
    _buttonSkip->onClickAction = Action(this, [this, skipAction] {
        ResetSkipButton();
        skipAction();
    });
    _buttonSkip->Object()->SetActive(true);
}

void QuestResultScene::ResetSkipButton() {
    _buttonSkip->Object()->SetActive(false);
    _buttonSkip->onClickAction = nullptr;
}

// A skip brings the count to its end, so the wait returns either way. The last reset is for a
// count that ran out without a tap.
Routine QuestResultScene::Skippable(Routine count, Action<> skipAction) {
    SetSkipButton(skipAction);
    co_await count;
    ResetSkipButton();
}

// ---- the way out
void QuestResultScene::NextScene() {
    const auto quest = SearchStack<QuestStageSelectSceneStack>();
    if (!quest) {
        if (!BackToSearchStackScene<MatchEntranceSceneStack>()) BackToHomeScene();
        return;
    }
    quest->_questMode = _isNewQuestArea ? QUEST_SELECT_MODE::QUEST_AREA : QUEST_SELECT_MODE::QUEST_SECTION;
    if (!HasWon() || quest->_questAfterSenario.empty()) {
        BackToSearchStackScene<QuestStageSelectSceneStack>();
        return;
    }
    // The stack is wound back to the quest selection before the story opens, so that the story
    // follows the selection and not this screen.
    BackToSearchStack<QuestStageSelectSceneStack>();
    HomeSceneBase::NextScene<AdvSceneTask>(std::make_shared<AdvSceneStack>(quest->_questAfterSenario, false));
}

} // namespace Game
