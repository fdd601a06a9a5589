#include "home/profile/ConfirmUserTitleChangeDialog.h"
#include "server/masters/MasterDataManager.h"

namespace Game {
CLASS(ConfirmUserTitleChangeDialog)

void ConfirmUserTitleChangeDialog::SetParam(int titleID) {
    _titleText->text = MasterDataManager::GetUserTitleName(titleID);
}

void ConfirmUserTitleChangeDialog::OnBegin() {
    _buttonYes->onClickAction = {this, [this] { CloseWindow(true); }};
    _buttonNo->onClickAction = {this, [this] { CloseWindow(false); }};
    ZoomDialog::OnBegin();
}

} // namespace Game
