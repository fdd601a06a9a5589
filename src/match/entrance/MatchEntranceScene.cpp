/*
 * Shows one class, cup or reward match before it is fought, and leads on to the search for an
 * opponent. The scene's stack data names the match; SetMatchWindow looks it up in the lists of
 * UserDataManager, and ShowMatch fills the matching window and sets _hasMatch. That flag combines
 * the list with the server code kept by the scene's task, and OnOpening reads it to show the error
 * dialog and leave. BattleStart checks the term, the cup's own rules and the battle cost in turn
 * before it opens the waiting scene.
 */
#include "match/entrance/MatchEntranceScene.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/draw/Atlas.h"
#include "match/entrance/MatchTexts.h"
#include "match/entrance/MatchingWaitSceneTask.h"
#include "match/entrance/RankMatchRewardDialog.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/sound/SoundUISE.h"
#include "units/picker/BeforeBattle.h"
#include "units/picker/DeckSelecterWindow.h"

namespace Game {
CLASS(MatchEntranceScene)
SCREEN(MatchEntranceSceneTask)

static BattleCost Cost() {
    // The label on the start button and the check in BattleStart both take the price from here, so
    // they follow the same master value.
    return {0, MasterDataManager::Get()->masterSettingData->userBattleCost};
}

void MatchEntranceScene::OnStart() {
    sceneStackData = GetNowSceneStackData<MatchEntranceSceneStack>();
    UserSaveData::GetUserLocalSetting().currentDeckType = sceneStackData->DeckType();
    BindButtons();
    // The price goes in before SetMatchWindow, because a cup in its interval replaces this label
    // with its own text.
    _startButtonApText->text = Cost().Text();
    // Must follow BindButtons, which disables the start button: ShowMatch and SetCupStage enable
    // it again for a match that can be fought.
    SetMatchWindow();
    if (const auto deck = UserDataManager::Get()->GetCurrentDeck()) _deckSelecter->SetDeckAllMembers(*deck);
}

void MatchEntranceScene::BindButtons() {
    // The return button, the scene's back action and the callback of the match content all end in
    // this one action.
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonReturn->onClickAction = _backButtonAction;
    _buttonStart->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &MatchEntranceScene::BattleStart});
    _buttonStart->Enable(false);
    _buttonDeckSetting->onClickAction = SoundUISE::With(SEID::DECIDE, &BeforeBattle::MoveToDeckSetting);
    _buttonRule->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &MatchEntranceScene::OpenRuleDialog});
    _buttonReward->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, &MatchEntranceScene::OpenRankMatchRewardDialog});
    _buttonOldRecord->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &MatchEntranceScene::MoveToOldRecordScene});
    BeforeBattle::BindDecks(_deckSelecter, _playerInfoHeader);
}

// ---- the match
void MatchEntranceScene::SetMatchWindow() {
    const auto player = UserDataManager::Get();
    const int id = sceneStackData->_matchId;
    if (sceneStackData->_matchType == MATCH_TYPE::CLASS_MATCH) {
        ShowMatch(player->classMatchListData->GetClassMatchData(id), _classMatchInfoWindow);
    } else if (sceneStackData->_matchType == MATCH_TYPE::CUP_MATCH) {
        // A cup is found by its id and its deliver id together; the other types need only the id.
        const auto match = player->cupMatchListData->GetCupMatchData(id, sceneStackData->_deliverId);
        ShowMatch(match, _cupMatchInfoWindow);
        // _hasMatch implies that the pointer is not null, so it can be dereferenced here. The call
        // comes after ShowMatch because it narrows the button state set there.
        if (_hasMatch) SetCupStage(*match);
    } else {
        ShowMatch(player->rewardMatchListData->GetRewardMatchData(id), _rewardMatchInfoWindow);
        // Rules, rankings and past records stay closed to reward matches. The handlers of these
        // buttons rely on it: they treat whatever is not a class match as a cup.
        for (auto& button : {_buttonRule, _buttonReward, _buttonOldRecord}) button->Object()->SetActive(false);
    }
}

template <class Match, class Window>
void MatchEntranceScene::ShowMatch(const Shared<Match>& match, const Ref<Window>& window) {
    const auto atlas = task()->assetResourceManager->GetAsset<Atlas>("QUEST_BANNER", "atlas");
    _matchTypeContent->InitContent(*atlas, match, {this, [this](const MatchTypeContent&) { _backButtonAction(); }});
    // Both conditions are needed: a match that is listed but answered with "462" leaves the start
    // button disabled and its info window unfilled.
    _hasMatch = match && ClientCode() == "0";
    _buttonStart->Enable(_hasMatch);
    if (!_hasMatch) return;
    window->SetMatchInfo(*match);
    window->Object()->SetActive(true);
}

void MatchEntranceScene::SetCupStage(const CupMatchData& match) {
    // Only the PRE and MAIN stages can be fought. INTERVAL also swaps the price for a status text,
    // while other kinds keep the price on a disabled button.
    _buttonStart->Enable(match.openKind == CUP_MATCH_KIND::PRE || match.openKind == CUP_MATCH_KIND::MAIN);
    if (match.openKind != CUP_MATCH_KIND::INTERVAL) return;
    _startButtonApText->text = match.openParam == CUP_MATCH_PARAM::AGGREGATING ? "集計中" : "準備中";
    _startButtonApText->color = Color{1, 0.42f, 0.42f, 1};
}

std::string_view MatchEntranceScene::ClientCode() const {
    // The view points into the task's own string, so it must not be kept across a new request,
    // which clears that string.
    return As<MatchEntranceSceneTask>(task())->clientCode;
}

void MatchEntranceScene::OnOpening() {
    if (!_hasMatch) OpenMatchErrorDialog(MatchTexts::NoEntry(sceneStackData->_matchType, ClientCode()));
}

void MatchEntranceScene::OpenMatchErrorDialog(const std::string& caption) {
    const auto leave = [](bool) { BackScene(); };
    OpenNotice(MatchTexts::Name(sceneStackData->_matchType), caption, leave, "Quest/WideNotice");
}

void MatchEntranceScene::OpenRuleDialog() {
    const auto player = UserDataManager::Get();
    if (sceneStackData->_matchType == MATCH_TYPE::CLASS_MATCH)
        OpenWebViewDialog("ランク戦ルール", player->classMatchInfoData->ruleUrl);
    else
        OpenWebViewDialog("カップ戦ルール", player->cupMatchInfoData->ruleUrl);
}

void MatchEntranceScene::OpenRankMatchRewardDialog() {
    if (!_hasMatch) return;
    const auto dialog = MakeDialog<RankMatchRewardDialog>(_rankMatchRewardDialogTemplate);
    if (sceneStackData->_matchType == MATCH_TYPE::CLASS_MATCH)
        dialog->InitFromClassMatch();
    else
        dialog->InitFromCupMatch();
    // The footer is hidden before the dialog opens and comes back in the dialog's callback. The
    // callback holds its own copy of hideFooter, as the local one ends with this method.
    const auto hideFooter = [this](bool hides) {
        _rankMatchFooter->SetHide(hides, true, SlideHideObject::SlideOutDirection::NONE);
    };
    hideFooter(true);
    dialog->OpenWindow(_buttonReward->Object()->WorldPosition(), {this, [hideFooter](bool) { hideFooter(false); }});
}

void MatchEntranceScene::MoveToOldRecordScene() {
    const bool isCup = sceneStackData->_matchType == MATCH_TYPE::CUP_MATCH;
    NextScene<SelectPastRecordSceneTask>(std::make_shared<SelectPastRecordSceneStack>(isCup ? 2 : 1));
}

// ---- into the battle
// The server says the same, but only to a player who has the AP, and may have bought them for this match.
std::string MatchEntranceScene::CupRefusal() const {
    // The codes are the server's own, so the player reads the same words as after a refused
    // request. The limit is checked first: with no matches left and an unfit deck, the text is
    // about the limit. Without a current deck only the limit counts.
    const MATCH_TYPE type = sceneStackData->_matchType;
    if (type != MATCH_TYPE::CUP_MATCH) return {};
    const auto player = UserDataManager::Get();
    const auto& cup = *player->cupMatchInfoData;
    const auto deck = player->GetCurrentDeck();
    if (cup.MatchesLeft() == 0) return MatchTexts::Refusal(type, "462");
    return deck && !cup.Admits(*deck) ? MatchTexts::Refusal(type, "463") : "";
}

void MatchEntranceScene::BattleStart() {
    // The names bind to the stack's fields in the order of their declaration. The last two are
    // both int, so reordering them there would swap them here without an error.
    const auto& [type, id, deliver] = *sceneStackData;
    // The end itself already counts as over. This dialog leaves the scene, while a cup refusal
    // only informs, so the player can still change the deck. The cost check comes last, after the
    // reasons that would make paying pointless.
    if (Clock::Now() >= _matchTypeContent->GetTermDateTime())
        OpenMatchErrorDialog(MatchTexts::Over(type));
    else if (const std::string refusal = CupRefusal(); !refusal.empty())
        OpenNotice(MatchTexts::Name(type), refusal, nullptr, "Quest/WideNotice");
    else if (BeforeBattle::Check(_playerInfoHeader, _buttonStart, Cost()))
        NextScene<MatchingWaitSceneTask>(std::make_shared<MatchingWaitSceneStack>(type, id, deliver));
}

} // namespace Game
