#pragma once
#include "engine/text/Text.h"
#include "home/profile/UserTitleListView.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// The titles that the player owns. A tap on one makes it the player's own, after a question.
class UserTitleListDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _buttonClose, _userTitleListView, _confirmUserTitleChangeDialog, _currentUserTitleName)

    void SetParam(const std::string& strTitle); // the one that the player has
    void OnBegin() override;

protected:
    void OnOpened() override;

private:
    void ChangeUserTitleDialog(const Ref<UserTitleListContent>& content);
    Routine RequestUserTitleChangeCoroutine(int newUserTitleID);

    Ref<PushZoomButton> _buttonClose;
    Ref<UserTitleListView> _userTitleListView;
    Shared<Template> _confirmUserTitleChangeDialog;
    Ref<Text> _currentUserTitleName;
};

} // namespace Game
