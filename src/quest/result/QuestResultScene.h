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
class ResultExpWindow;

// What a battle has brought: one window after another, each for a kind of result. The last one leads back to where the
// battle was entered.
class QuestResultScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _bgImage, _buttonSkip, _expResultView, _expResultWindow, _expResultFooter,
        _buttonExpResultClose, _lvUpJingle, _closenessUpDialogTemplate)

    void OnBegin() override;
    void OnOpening() override { _isOpen = true; }

private:
    const GameSocket::BattleResultData* BattleResult() const; // null when there was no battle
    bool HasWon() const;
    void ShowStage(int stageId);
    void NextResult();
    void NextScene(); // the way out

    // ---- the windows
    void BindClose(const Ref<PushZoomButton>& button, const Ref<SceneObject>& view);
    void SetSkipButton(Action<> skipAction);
    void ResetSkipButton();
    Routine Skippable(Routine count, Action<> skipAction); // which brings it to its end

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

    // ---- experience, rewards and closeness, in QuestResultSceneExp.cpp
    Routine SetExpResultRoutine();
    Routine LoadExpResult();
    Routine CountExp();
    bool HasTooManyItems() const;
    Ref<CommonConfirmDialog> OpenLevelUpDialog();
    Ref<CommonConfirmDialog> OpenItemMaxDialog();
    Ref<ClosenessUpDialog> OpenClosenessUpDialog(const DeckFriendlyDataResponse& friendly);

    Ref<Image> _bgImage;
    Ref<PushZoomButton> _buttonSkip;
    Ref<SceneObject> _expResultView;
    Ref<ResultExpWindow> _expResultWindow;
    Ref<SlideHideObject> _expResultFooter;
    Ref<PushZoomButton> _buttonExpResultClose;
    Shared<SoundClip> _lvUpJingle;
    Shared<Template> _closenessUpDialogTemplate;

    QuestResultData _resultData;
    Shared<UserInfoData> _beforeUserInfo; // as it was when the battle ended
    bool _isNewQuestArea = false;
    bool _isOpen = false; // the player sees the screen
};

} // namespace Game
