#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "match/entrance/MatchEntranceClassMatchInfoWindow.h"
#include "match/entrance/MatchEntranceCupMatchInfoWindow.h"
#include "match/entrance/MatchEntranceRewardMatchInfoWindow.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/widgets/MatchTypeContent.h"
#include "ui/layout/SlideHideObject.h"

namespace Game {
class DeckSelecterWindow;
class HomePlayerInfoHeader;

// The last look before a match: how the player stands there, and who will fight.
class MatchEntranceScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _playerInfoHeader, _deckSelecter, _matchTypeContent, _classMatchInfoWindow,
        _cupMatchInfoWindow, _rewardMatchInfoWindow, _buttonRule, _buttonReward, _buttonOldRecord,
        _rankMatchRewardDialogTemplate, _startButtonApText, _buttonStart, _buttonReturn, _buttonDeckSetting,
        _rankMatchFooter)

    void OnStart() override;
    void OnOpening() override; // tells when the match can't be fought any more

private:
    void BindButtons();
    void SetMatchWindow();
    template <class Match, class Window> void ShowMatch(const Shared<Match>& match, const Ref<Window>& window);
    void SetCupStage(const CupMatchData& match);
    std::string_view ClientCode() const;                   // the answer to the question for the match; empty for none
    void OpenMatchErrorDialog(const std::string& caption); // and leaves
    void OpenRuleDialog();
    void OpenRankMatchRewardDialog();
    void MoveToOldRecordScene();
    std::string CupRefusal() const; // why there is no match in this cup now, or not with this deck; empty for none
    void BattleStart();

    Ref<HomePlayerInfoHeader> _playerInfoHeader;
    Ref<DeckSelecterWindow> _deckSelecter;
    Ref<MatchTypeContent> _matchTypeContent;
    Ref<MatchEntranceClassMatchInfoWindow> _classMatchInfoWindow;
    Ref<MatchEntranceCupMatchInfoWindow> _cupMatchInfoWindow;
    Ref<MatchEntranceRewardMatchInfoWindow> _rewardMatchInfoWindow;
    Ref<PushZoomButton> _buttonRule, _buttonReward, _buttonOldRecord, _buttonStart, _buttonReturn, _buttonDeckSetting;
    Ref<Text> _startButtonApText;
    Ref<SlideHideObject> _rankMatchFooter; // makes way for the rankings
    Shared<Template> _rankMatchRewardDialogTemplate;

    Shared<MatchEntranceSceneStack> sceneStackData;
    bool _hasMatch = false; // the server has listed it, and admits the player
};

} // namespace Game
