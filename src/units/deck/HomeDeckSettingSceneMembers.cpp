// What the player can do with a deck. Every change is one of the current deck, which the screen then shows anew.
#include "engine/core/PerRun.h"
#include "engine/data/TextTools.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "ui/web/UrlConst.h"
#include "units/deck/DeckDissolveDialog.h"
#include "units/deck/HomeDeckSettingScene.h"

#include <map>

namespace Game {

// OnStart calls this once, before the deck is first drawn. Both deck windows report a tapped icon
// to the same method, and the row they pass tells it whether a member or an assistant is to be
// replaced.
void HomeDeckSettingScene::BindEditing() {
    _deckWindow->iconTapCallback = {this, &HomeDeckSettingScene::OpenUnitChangeWindow};
    _deckWindow->changeSettingModeCallback = {this, &HomeDeckSettingScene::OnChangeSettingMode};
    _deckWindow->leaderChangeCallback = {this, &HomeDeckSettingScene::OnChangeLeader};
    _deckWindow->onDropChangeDeckIcon = {this, &HomeDeckSettingScene::OnDropChangeDeckIcon};
    _deckWindow->deckRenameCallback = {this, &HomeDeckSettingScene::OnInputDeckName};
    _assistDeckWindow->iconTapCallback = {this, &HomeDeckSettingScene::OpenUnitChangeWindow};
    _unitListView->_iconCallback = Action(this, [this](const Ref<UnitIcon>& icon) { OnPressChangeUnitIcon(*icon); });
    _unitListView->_iconLongTapCallback = [](const Ref<UnitIcon>& icon) { icon->OpenUnitDetail(nullptr); };

    _buttonLeaderChange->onClickAction = {this, [this] { _deckWindow->ChangeSettingMode(SETTING_MODE::LEADER); }};
    _buttonPositionChange->onClickAction = {this, [this] { _deckWindow->ChangeSettingMode(SETTING_MODE::POSITION); }};
    // The pressed button is passed along because the dialog opens at its position.
    for (auto& button : _buttonsDeckDissolve)
        button->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this, button] { OnPressDeckDissolve(button); }});
    _buttonAssistEdit->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { Show(View::assist); }});
    _buttonAssistDecide->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { Show(View::deck); }});
    _buttonReturnDeck->onClickAction = {this, &HomeDeckSettingScene::OnPressReturnDeck};
    _buttonHelp->onClickAction =
        SoundUISE::With(SEID::DECIDE, [] { OpenWebViewDialog("バトルデッキ", UrlConst::URL_Help_BattleDeck()); });
    _buttonAssistHelp->onClickAction =
        SoundUISE::With(SEID::DECIDE, [] { OpenWebViewDialog("アシストデッキ", UrlConst::URL_Help_AssistDeck()); });
}

// ---- another unit
void HomeDeckSettingScene::OpenUnitChangeWindow(ASSIST_TYPE assistType, int slot) {
    SoundUISE::PlaySe(SEID::DECIDE);
    // Row and slot are kept in fields because filling the list, handling a tap on it and going
    // back all read them later.
    _editedRow = assistType;
    _editedSlot = slot;
    // The old panels leave at once while the icons load. Touches are off from the next line until
    // the list has finished sliding in, so no tap lands on a panel in motion.
    Show(View::none);
    SetRootCanvasBlockRaycast(false);
    LoadAllInventoryUnitIcon(
        {this, [this] {
             // The list and the totals are filled before they slide in, from the deck as it is
             // once the icons are there.
             _unitListView->SetInventoryListFromDeckMemberChange(
                 UserDataManager::Get()->GetUserCharacterList(), *CurrentDeck(), _editedRow, _editedSlot);
             SetUnitListStatus();
             Show(View::unitList, // it slides in below the player's finger
                 {this, [this] { SetRootCanvasBlockRaycast(true); }});
         }});
}

void HomeDeckSettingScene::SetUnitListStatus() {
    const auto deck = CurrentDeck();
    const int costMax = UserDataManager::Get()->userInfoData->userDeckCost;
    _memberStatusWindow->Object()->SetActive(_editedRow == ASSIST_TYPE::MAIN);
    _hpAssistStatusWindow->Object()->SetActive(_editedRow == ASSIST_TYPE::HP);
    _atkAssistStatusWindow->Object()->SetActive(_editedRow == ASSIST_TYPE::ATK);
    // All three windows are filled, though only the one for the edited row is shown, so their
    // texts don't depend on which row was opened before.
    _memberStatusWindow->SetStatus(*deck, costMax);
    _hpAssistStatusWindow->SetAssistStatus(*deck, ASSIST_TYPE::HP, costMax);
    _atkAssistStatusWindow->SetAssistStatus(*deck, ASSIST_TYPE::ATK, costMax);
}

void HomeDeckSettingScene::OnPressChangeUnitIcon(const UnitIcon& icon) {
    if (_view != View::unitList) return; // the list slides out
    using enum UnitIcon::IconType;
    const auto deck = CurrentDeck();
    const bool isMember = _editedRow == ASSIST_TYPE::MAIN;
    int64_t unit = icon.Status.userCharacterId;
    // The cases settle the leader's mark and the id that goes on to ChangeDeckCharacter. The mark
    // comes first, because the test for a free place needs what the slot held before the change.
    switch (icon.Type) {
    case LEADER: // in a free place it goes on leading
        // With the leader in slot 0 and a free slot 2 being edited, leaderIdx becomes 2. If slot 2
        // is taken, leaderIdx stays 0, and whoever stands there afterwards leads.
        if (isMember && deck->members.at(size_t(_editedSlot)) <= 0) deck->leaderIdx = _editedSlot;
        [[fallthrough]];
    case MEMBER: SoundUISE::PlaySe(SEID::FLICK); break;
    case SELECTED_MEMBER:
        SoundUISE::PlaySe(SEID::CANCEL);
        // The unit that already holds the slot is taken out by a tap on it: 0 stands for no unit.
        unit = 0;
        break;
    case EMPTY:
        SoundUISE::PlaySe(SEID::DECIDE);
        // A deck without a leader gets one with the next unit put among its members; assistants
        // never take the mark.
        if (isMember && deck->leaderIdx < 0) deck->leaderIdx = _editedSlot;
        break;
    default: return; // the unit can't stand here
    }
    deck->ChangeDeckCharacter(_editedRow, _editedSlot, unit);
    // The list stays until the changed deck has been loaded and drawn behind it, then makes way
    // for the view it was opened from.
    SetDeckWindow({this, [this] { Show(_editedRow == ASSIST_TYPE::MAIN ? View::deck : View::assist); }});
}

void HomeDeckSettingScene::OnPressReturnDeck() {
    SoundUISE::PlaySe(SEID::CANCEL);
    // Nothing is written to the deck here, and the edited row alone says which view to return to.
    Show(_editedRow == ASSIST_TYPE::MAIN ? View::deck : View::assist);
}

// ---- leader, places and rows
void HomeDeckSettingScene::OnChangeSettingMode(SETTING_MODE mode) {
    const bool isDeck = mode == SETTING_MODE::DECK;
    // DeckWindow::ChangeSettingMode reports each mode, so the arrows and the footer come back by
    // themselves when it returns to DECK.
    for (auto& arrow : {_buttonDeckPageLeft, _buttonDeckPageRight}) arrow->Object()->SetActive(isDeck);
    _deckFooter->SetHide(!isDeck, false, SlideHideObject::SlideOutDirection::NONE);
}

void HomeDeckSettingScene::OnChangeLeader(int leaderIdx) {
    SoundUISE::PlaySe(SEID::CHOICE);
    // The slot comes from DeckWindow, which lets only icons of type MEMBER or above through, so a
    // free place is not checked for again.
    CurrentDeck()->leaderIdx = leaderIdx;
    SetDeckWindow(nullptr);
}

// The leader goes with its unit, and the supporter's place is one like the others.
void HomeDeckSettingScene::OnDropChangeDeckIcon(int from, int to) {
    SoundUISE::PlaySe(SEID::FLICK);
    const auto deck = CurrentDeck();
    // from + to - *mark is the other one of the two slots: in a drag from 1 to 3, a mark on 1
    // becomes 3 and a mark on 3 becomes 1. A mark on another slot stays.
    for (int* mark : {&deck->leaderIdx, &deck->supporterIdx})
        if (*mark == from || *mark == to) *mark = from + to - *mark;
    std::swap(deck->members.at(size_t(from)), deck->members.at(size_t(to)));
    SetDeckWindow(nullptr);
}

void HomeDeckSettingScene::OnPressDeckDissolve(const Ref<PushZoomButton>& button) {
    const auto dialog = MakeDialog<DeckDissolveDialog>(_deckDissolveDialogPrefab);
    dialog->OpenWindow(button->Object()->WorldPosition(), {this, &HomeDeckSettingScene::OnClosedDeckDissolveDialog});
}

void HomeDeckSettingScene::OnClosedDeckDissolveDialog(int result) {
    if (result == DeckDissolveDialog::none) return;
    const auto deck = CurrentDeck();
    // The result is either the number of one row or all, so those two constants of the dialog must
    // stay different from the numbers of ASSIST_TYPE.
    const auto isChosen = [result](ASSIST_TYPE row) { return result == DeckDissolveDialog::all || result == int(row); };
    if (isChosen(ASSIST_TYPE::MAIN)) deck->members = {};
    if (isChosen(ASSIST_TYPE::HP)) deck->hpAssist = {};
    if (isChosen(ASSIST_TYPE::ATK)) deck->atkAssist = {};
    // The members may just have gone, and with them the one that leaderIdx points to. As with the
    // other edits, the server hears of it at the next Save.
    deck->CheckAndResetLeader();
    SetDeckWindow(nullptr);
}

// ---- the name
// Of each deck that was renamed: the last one that the server took.
static PerRun<std::map<Shared<DeckData>, std::string>> knownNames;

// The deck has it at once, and the server hears of it while the player goes on. When it refuses the name, the last one
// that it took comes back.
void HomeDeckSettingScene::OnInputDeckName(const std::string& newName) {
    const auto deck = CurrentDeck();
    if (newName == deck->deckName) return;
    if (TextTools::Trim(newName).empty()) return _deckWindow->RefreshTotalStatus(*deck); // it keeps its name
    // try_emplace leaves an existing entry alone, so a second rename before the first answer does
    // not put an unconfirmed name here. It has to run before Rename overwrites deckName.
    knownNames->try_emplace(deck, deck->deckName);
    Rename(deck, newName);
    // When A is renamed to B and then to C, a refusal of B leaves C standing. If C is refused as
    // well, the deck returns to A, or to B if that had been accepted.
    const auto answered = [deck](const Shared<ServerApiData>& call, const std::string& name) {
        std::string& known = knownNames->at(deck);
        if (call->ClientCode() == "0")
            known = name;
        else if (deck->deckName == name) // no newer one is on its way
            Rename(deck, known);
        // A refused name is taken back wherever the player is by now, but the notice opens only
        // while this screen is still there.
        if (call->ClientCode() == "103" && As<HomeDeckSettingScene>(scene()))
            OpenNotice("<color=yellow>※警告※</color>",
                "名前に使用できない文言が含まれています。\n名前を入力し直してください。");
    };
    const auto player = UserDataManager::Get();
    // The routine belongs to the UserDataManager, and the answer holds the deck but not the
    // screen, so it can still be dealt with after the player has left.
    player->StartRoutine(player->RequestDeckNameChange(deck, newName, {holdsAll, answered}));
}

void HomeDeckSettingScene::Rename(const Shared<DeckData>& deck, const std::string& name) {
    deck->deckName = name;
    const auto screen = As<HomeDeckSettingScene>(scene());
    // The deck has its name by now in any case. The screen is touched only if it is open and still
    // on this deck, since an answer can come after the page was turned.
    if (!screen || deck != CurrentDeck()) return;
    screen->_tmpDeck.deckName = name; // a name is no change that would have to be saved
    screen->_deckWindow->RefreshTotalStatus(*deck);
    screen->_assistDeckWindow->RefreshTotalStatus(*deck);
}

} // namespace Game
