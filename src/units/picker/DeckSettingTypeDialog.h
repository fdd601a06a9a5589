#pragma once
#include "server/records/units/DeckData.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// Asks which decks are to be changed. NONE: the player thought better of it.
class DeckSettingTypeDialog : public ZoomDialog<DECK_TYPE> {
public:
    FIELDS(ZoomWindow, _buttonNormalMatchDeck, _buttonCupMatchDeck, _buttonQuestDeck, _buttonClose)

    DeckSettingTypeDialog() { enableDefaultOpenSE = false; } // the button that opens it has its own
    void OnBegin() override;

private:
    Ref<PushZoomButton> _buttonNormalMatchDeck, _buttonCupMatchDeck, _buttonQuestDeck, _buttonClose;
};

} // namespace Game
