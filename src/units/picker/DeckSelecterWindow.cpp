/*
 * Shows a deck as three rows of unit icons and turns the player's input into callbacks, page turns
 * and row switches. OnBegin wires the buttons and frames; SetDeckAllMembers then fills the rows,
 * for a caller or after a page turn. A page turn first moves the index in DeckPages and then reads
 * the current deck anew, so the window keeps no deck of its own. The row in view is held in
 * _dispAssistType and outlasts a change of deck.
 */
#include "units/picker/DeckSelecterWindow.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/picker/DeckPages.h"

namespace Game {
CLASS(DeckSelecterWindow)

void DeckSelecterWindow::OnBegin() {
    _buttonDeckPageLeft->onClickAction = {this, [this] { OnPressDeckPageArrow(-1); }};
    _buttonDeckPageRight->onClickAction = {this, [this] { OnPressDeckPageArrow(1); }};
    for (auto& [button, row] :
        {std::pair(_buttonHpAssist, ASSIST_TYPE::HP), std::pair(_buttonAtkAssist, ASSIST_TYPE::ATK)})
        button->onClickAction = {
            // A second tap on the same switch leads back to the members: with HP shown, HP gives
            // MAIN, while ATK goes straight to ATK.
            this, [this, row = row] { ChangeAssistType(_dispAssistType == row ? ASSIST_TYPE::MAIN : row); }};
    for (auto* frames : {&_mainDeckFrames, &_hpAssistFrames, &_atkAssistFrames})
        for (auto& frame : *frames) {
            const auto icon = frame->Object()->GetBelow<UnitIcon>(true);
            // Whether the slot is filled is asked at the tap and not here, because SetRow switches
            // the same icon on and off with the deck.
            frame->onClickAction = {
                this, [this, icon] { icon->Object()->IsActive() ? iconTapCallback(icon) : emptyTapCallback(); }};
            frame->onLongTapAction = {this, [this, icon] { iconLongTapCallback(icon); }};
            frame->pageDragCallback = {this, &DeckSelecterWindow::OnPressDeckPageArrow};
        }
}

void DeckSelecterWindow::SetDeckAllMembers(const DeckData& deck) {
    _deckNameText->text = deck.deckName;
    // In a quest deck the assist rows mark the last member's slot, so slot 4 for 5 members. -1
    // matches no slot.
    const int last = deck.deckType == DECK_TYPE::QUEST ? int(deck.members.size()) - 1 : -1;
    SetRow(deck, _mainDeckFrames, deck.members, deck.deckType == DECK_TYPE::QUEST ? deck.supporterIdx : -1);
    SetRow(deck, _hpAssistFrames, deck.hpAssist, last);
    SetRow(deck, _atkAssistFrames, deck.atkAssist, last);
    _pageGuideGrid->SetPage(DeckPages::Current(), DeckPages::Count());
}

void DeckSelecterWindow::SetRow(
    const DeckData& deck, const Frames& frames, const DeckData::Row& units, int supporterSlot) {
    for (size_t slot = 0; slot < units.size(); ++slot) {
        UnitIconDragButton& frame = *frames.at(slot);
        const auto unit = UserDataManager::Get()->GetUserCharacterData(units[slot]);
        const auto icon = frame.Object()->GetBelow<UnitIcon>(true);
        icon->Object()->SetActive(bool(unit));
        // The address tells the members from the assists, so SetDeckAllMembers must pass
        // deck.members itself and not a copy.
        frame.Object()->Find("Leader")->SetActive(unit && &units == &deck.members && int(slot) == deck.leaderIdx);
        frame.SetLongTapEnable(unit && iconLongTapCallback);
        frame.frameImage()->sprite = int(slot) == supporterSlot ? _supporterFrameSprite : _emptyFrameSprite;
        frame.frameImage()->SetAlpha(unit ? 0 : 1);
        if (!unit) continue;
        icon->iconIdx = int(slot);
        icon->SetStatus(*unit);
        icon->SwitchUnderStatus(UnitIcon::StatusType::LV_NOW);
        icon->InitIcon();
    }
}

void DeckSelecterWindow::OnPressDeckPageArrow(int movePage) {
    if (!DeckPages::Turn(movePage)) return;
    SoundUISE::PlaySe(SEID::FLICK);
    _InnerWindowSlide->TurnPage(movePage > 0);
    SetDeckAllMembers(*UserDataManager::Get()->GetCurrentDeck());
}

void DeckSelecterWindow::ChangeAssistType(ASSIST_TYPE assistType) {
    SoundUISE::PlaySe(SEID::DECIDE);
    _dispAssistType = assistType;
    const Frames& shown = assistType == ASSIST_TYPE::HP    ? _hpAssistFrames
                          : assistType == ASSIST_TYPE::ATK ? _atkAssistFrames
                                                           : _mainDeckFrames;
    const auto row = shown.front()->Object()->Parent();
    // Moves the common parent against the row's own offset: for a row at x = 700 it goes to -700,
    // which brings that row into view.
    Tween::MoveAt(_iconRole, {-row->At().x, 0}, _slideDuration).SetEase(Ease::quadInOut);
    _deckNameFrameImage->sprite = _assistFrameSprites.at(size_t(assistType));
    _buttonHpAssist->frameImage()->sprite = assistType == ASSIST_TYPE::HP ? _buttonOnSprite : _buttonOffSprite;
    _buttonAtkAssist->frameImage()->sprite = assistType == ASSIST_TYPE::ATK ? _buttonOnSprite : _buttonOffSprite;
}

} // namespace Game
