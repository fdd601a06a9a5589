/*
 * Shows the name of a title and closes with true for yes or false for no; the change itself is
 * left to whoever opened the dialog and receives that answer.
 */
#include "home/profile/ConfirmUserTitleChangeDialog.h"
#include "server/masters/MasterDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(ConfirmUserTitleChangeDialog)

void ConfirmUserTitleChangeDialog::SetParam(int titleID) {
    _titleText->text = MasterDataManager::GetUserTitleName(titleID);
}

void ConfirmUserTitleChangeDialog::OnBegin() {
    _buttonYes->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(true); }});
    _buttonNo->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    ZoomDialog::OnBegin();
}

} // namespace Game
