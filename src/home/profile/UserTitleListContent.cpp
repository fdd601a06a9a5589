/*
 * Shows a title's name, keeps its id for later, and on a tap hands itself to the owner's callback.
 */
#include "home/profile/UserTitleListContent.h"
#include "server/masters/MasterDataManager.h"

namespace Game {
CLASS(UserTitleListContent)

void UserTitleListContent::SetItemContent(int titleID) {
    _userTitleID = titleID;
    _userTitleNameText->text = MasterDataManager::GetUserTitleName(titleID);
}

void UserTitleListContent::OnBegin() {
    _buttonTap->onClickAction = {this, [this] { userTitleCallback(this); }};
}

} // namespace Game
