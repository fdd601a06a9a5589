/*
 * Ties each button to one DECK_TYPE and closes the dialog with it as the answer; the cancel sound
 * goes with NONE, the decide sound with the others.
 */
#include "units/picker/DeckSettingTypeDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(DeckSettingTypeDialog)

void DeckSettingTypeDialog::OnBegin() {
    const std::pair<Ref<PushZoomButton>, DECK_TYPE> answers[] = {{_buttonNormalMatchDeck, DECK_TYPE::CLASS_MATCH},
        {_buttonCupMatchDeck, DECK_TYPE::CUP_MATCH}, {_buttonQuestDeck, DECK_TYPE::QUEST},
        {_buttonClose, DECK_TYPE::NONE}};
    for (auto& [button, kind] : answers)
        button->onClickAction = SoundUISE::With(
            kind == DECK_TYPE::NONE ? SEID::CANCEL : SEID::DECIDE, {this, [this, kind = kind] { CloseWindow(kind); }});
    ZoomDialog::OnBegin();
}

} // namespace Game
