/*
 * Fills the two helper rows of a deck and reports taps on them. SetDeckAllMembers gives each icon
 * its row, slot and unit and then refreshes name and totals, which RefreshTotalStatus can also do
 * alone. A tap hands the icon's row and slot to iconTapCallback.
 */
#include "units/deck/AssistDeckWindow.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(AssistDeckWindow)

void AssistDeckWindow::OnBegin() {
    for (auto* icons : {&_assistHpIcons, &_assistAtkIcons})
        for (auto& icon : *icons)
            icon->SetTapAction({this, [this, icon] { iconTapCallback(icon->assistType, icon->iconIdx); }});
}

void AssistDeckWindow::SetDeckAllMembers(const DeckData& deck) {
    SetRow(deck, ASSIST_TYPE::HP, _assistHpIcons, deck.hpAssist);
    SetRow(deck, ASSIST_TYPE::ATK, _assistAtkIcons, deck.atkAssist);
    RefreshTotalStatus(deck);
}

void AssistDeckWindow::RefreshTotalStatus(const DeckData& deck) {
    _deckNameText->text = deck.deckName;
    const int costMax = UserDataManager::Get()->userInfoData->userDeckCost;
    _hpAssistStatusWindow->SetAssistStatus(deck, ASSIST_TYPE::HP, costMax);
    _atkAssistStatusWindow->SetAssistStatus(deck, ASSIST_TYPE::ATK, costMax);
}

// In a quest the supporter helps from the last place too.
void AssistDeckWindow::SetRow(
    const DeckData& deck, ASSIST_TYPE assistType, const Icons& icons, const DeckData::Row& units) {
    for (size_t slot = 0; slot < units.size(); ++slot) {
        // There must be an icon for each slot, as at() throws otherwise.
        AssistDeckIcon& icon = *icons.at(slot);
        icon.assistType = assistType;
        icon.iconIdx = int(slot);
        // The flag is true only for the last place of a quest deck: with five slots, slot 4, as 4
        // + 1 == 5.
        icon.SetUnit(UserDataManager::Get()->GetUserCharacterData(units[slot]),
            deck.deckType == DECK_TYPE::QUEST && slot + 1 == units.size());
    }
}

} // namespace Game
