/*
 * Asks which part of a deck to dissolve and closes with the answer as a number.
 */
#include "units/deck/DeckDissolveDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(DeckDissolveDialog)

void DeckDissolveDialog::OnBegin() {
    // The caller gets these numbers: 0 for the battle deck, 1 and 2 for the HP and attack helpers.
    const std::pair<Ref<PushZoomButton>, int> answers[] = {{_buttonDissolveAllDeck, all},
        {_buttonDissolveBattleDeck, 0}, {_buttonDissolveHpAssistDeck, 1}, {_buttonDissolveAtkAssistDeck, 2},
        {_buttonCancel, none}};
    for (auto& [button, part] : answers)
        button->onClickAction = SoundUISE::With(
            part == none ? SEID::CANCEL : SEID::DECIDE, {this, [this, part = part] { CloseWindow(part); }});
    ZoomDialog::OnBegin();
}

} // namespace Game
