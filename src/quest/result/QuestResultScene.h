#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Image.h"
#include "engine/scene/LayoutFile.h"
#include "quest/result/QuestResultData.h"
#include "quest/result/QuestResultSceneTask.h"
#include "server/player/UserInfoData.h"
#include "ui/button/PushZoomButton.h"
#include "ui/layout/SlideHideObject.h"

class SoundClip;

namespace Game {
class ClosenessUpDialog;
class MatchTypeContent;
class ResultCupPointWindow;
class ResultExpWindow;
class ResultRankClassUpWindow;
class ResultRankPointWindow;
class ResultRankPromotionWindow;
class ResultRankWindow;
class ResultWinRewardWindow;

// What a battle has brought: one window after another, each for a kind of result. The last one leads back to where the
// battle was entered.
class QuestResultScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _bgImage, _buttonSkip, _expResultView, _expResultWindow, _expResultFooter,
        _buttonExpResultClose, _lvUpJingle, _closenessUpDialogTemplate, _matchResultView, _matchTypeContent,
        _rankPointResultWindow, _rankPromotionResultWindow, _rankClassUpResultWindow, _rankResultWindow,
        _cupPointResultWindow, _winRewardResultWindow, _matchResultFooter, _buttonMatchResultClose, _rankUpJingle,
        _rankUpDialogTemplate)

    void OnStart() override;
    void OnOpening() override { _isOpen = true; }

private:
    const GameSocket::BattleResultData* BattleResult() const; // null when there was no battle
    bool HasWon() const;
    void ShowStage(int stageId);
    void NextResult();
    Routine ShowResult(RESULT_TYPE type);
    Until Opened();   // the loading screen stays until the first window is there
    void NextScene(); // the way out

    // ---- the windows
    void BindClose(const Ref<PushZoomButton>& button, const Ref<SceneObject>& view);
    void SetSkipButton(Action<> skipAction);
    void ResetSkipButton();
    Routine Skippable(Routine count, Action<> skipAction);              // which brings it to its end
    template <class Dialog> static Until IsClosed(Ref<Dialog> dialog) { // it is destroyed then
        return {[dialog] { return !dialog; }};
    }

    // ---- what the battle tells, by its kind, in QuestResultSceneIntake.cpp
    Routine InitQuestResultRoutine();
    bool CheckFirstClear() const;   // the section had not been cleared before
    bool CheckOpenNextArea() const; // it has opened another area
    Routine InitMatchResultRoutine();
    void InitMatchResult(std::monostate) {}
    void InitMatchResult(const GameSocket::ClassResultData& result);
    void InitMatchResult(const GameSocket::CupResultData& result);
    void InitMatchResult(const GameSocket::RewardResultData& result);
    template <class Result> void TakeMatch(const Result& result); // what all three have
    void QueueRankResults();
    void QueueReachingRewards(const std::vector<ReachingRewardDataResponse>& rewards);
    void ShowResults(); // the player's own comes last

    // ---- points, ranks and victories, in QuestResultSceneMatch.cpp
    void SetMatchBanner();
    Routine OpenMatchResult(Ref<SceneObject> window);
    void HideMatchResult();
    void CloseMatchResult(); // and goes on
    Routine CountPoints(Ref<ResultCupPointWindow> window);
    Routine SetRankPointResultRoutine();
    Routine SetPromotionResultRoutine();
    Routine SetClassUpResultRoutine();
    Routine SetRankUpResultRoutine();
    Routine SetRankResultRoutine();
    Routine SetCupPointResultRoutine();
    Routine SetWinRewardResultRoutine();

    // ---- experience, rewards and closeness, in QuestResultSceneExp.cpp
    Routine SetExpResultRoutine();
    Routine LoadExpResult();
    Routine CountExp();
    bool HasTooManyItems() const;
    bool HasTooManyUnits() const; // for the room that the player has
    static Ref<CommonConfirmDialog> OpenResultNotice(const std::string& title, const std::string& caption);
    Ref<CommonConfirmDialog> OpenLevelUpDialog();
    static Ref<CommonConfirmDialog> OpenItemMaxDialog();
    static Ref<CommonConfirmDialog> OpenUnitMaxDialog();
    Ref<CommonConfirmDialog> OpenMissedPromotionDialog();
    Ref<ClosenessUpDialog> OpenClosenessUpDialog(const DeckFriendlyDataResponse& friendly);

    Ref<Image> _bgImage;
    Ref<PushZoomButton> _buttonSkip;
    Ref<SceneObject> _expResultView;
    Ref<ResultExpWindow> _expResultWindow;
    Ref<SlideHideObject> _expResultFooter;
    Ref<PushZoomButton> _buttonExpResultClose;
    Shared<SoundClip> _lvUpJingle;
    Shared<Template> _closenessUpDialogTemplate;

    Ref<SceneObject> _matchResultView; // the banner and all windows below
    Ref<MatchTypeContent> _matchTypeContent;
    Ref<ResultRankPointWindow> _rankPointResultWindow;
    Ref<ResultRankPromotionWindow> _rankPromotionResultWindow;
    Ref<ResultRankClassUpWindow> _rankClassUpResultWindow;
    Ref<ResultRankWindow> _rankResultWindow;
    Ref<ResultCupPointWindow> _cupPointResultWindow;
    Ref<ResultWinRewardWindow> _winRewardResultWindow;
    Ref<SlideHideObject> _matchResultFooter;
    Ref<PushZoomButton> _buttonMatchResultClose;
    Shared<SoundClip> _rankUpJingle;
    Shared<Template> _rankUpDialogTemplate;
    Ref<SceneObject> _shownMatchResult; // one of those windows, or none

    QuestResultData _resultData;
    Shared<UserInfoData> _beforeUserInfo; // as it was when the battle ended
    bool _isNewQuestArea = false;
    bool _isOpen = false; // the player sees the screen
};

} // namespace Game
