#pragma once
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// Asks which part of a deck is to be emptied: an ASSIST_TYPE as a number, all of it, or none.
class DeckDissolveDialog : public ZoomDialog<int> {
public:
    FIELDS(ZoomWindow, _buttonDissolveAllDeck, _buttonDissolveBattleDeck, _buttonDissolveHpAssistDeck,
        _buttonDissolveAtkAssistDeck, _buttonCancel)

    DeckDissolveDialog() { enableDefaultOpenSE = false; } // the button that opens it has its own
    static constexpr int none = -1, all = 999;
    void OnBegin() override;

private:
    Ref<PushZoomButton> _buttonDissolveAllDeck, _buttonDissolveBattleDeck, _buttonDissolveHpAssistDeck,
        _buttonDissolveAtkAssistDeck, _buttonCancel;
};

} // namespace Game
