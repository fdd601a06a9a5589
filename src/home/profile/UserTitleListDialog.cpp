/*
 * Lets the player choose a new title from a list. A tapped row opens a question, a yes sends the
 * request, and the list closes once that has ended. A no leaves the list open for another choice.
 */
#include "home/profile/UserTitleListDialog.h"
#include "app/scene/HomeSceneBase.h"
#include "home/profile/ConfirmUserTitleChangeDialog.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(UserTitleListDialog)

void UserTitleListDialog::SetParam(const std::string& strTitle) {
    _currentUserTitleName->text = strTitle;
}

void UserTitleListDialog::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(true); }});
    ZoomDialog::OnBegin();
}

void UserTitleListDialog::OnOpened() {
    // The rows are made once the window has opened, not in OnBegin.
    _userTitleListView->InitUserTitleList({this, &UserTitleListDialog::ChangeUserTitleDialog});
}

void UserTitleListDialog::ChangeUserTitleDialog(const Ref<UserTitleListContent>& content) {
    SoundUISE::PlaySe(SEID::DECIDE);
    // The id is copied, so the answer does not depend on the row still being there.
    const int title = content->userTitleID();
    const auto dialog = HomeSceneBase::MakeDialog<ConfirmUserTitleChangeDialog>(_confirmUserTitleChangeDialog);
    dialog->SetParam(title);
    dialog->OpenWindow({0, 0}, Action(this, [this, title](bool yes) {
        if (yes) StartRoutine(RequestUserTitleChangeCoroutine(title));
    }));
}

Routine UserTitleListDialog::RequestUserTitleChangeCoroutine(int newUserTitleID) {
    co_await UserDataManager::Get()->RequestUserTitleChange(newUserTitleID, nullptr);
    // Closes with true, as the close button does, so the result does not tell whether a title was
    // changed.
    CloseWindow(true);
}

} // namespace Game
