/*
 * Declares a row of the title list, which reports taps to its owner and does not change the title
 * itself.
 */
#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"

namespace Game {

// A title that the player owns.
class UserTitleListContent : public Component {
public:
    FIELDS(Component, _userTitleNameText, _buttonTap)

    void SetItemContent(int titleID);
    // 0 until SetItemContent has been called.
    int userTitleID() const { return _userTitleID; }
    Action<const Ref<UserTitleListContent>&> userTitleCallback;

    void OnBegin() override;

private:
    Ref<Text> _userTitleNameText;
    Ref<PushZoomButton> _buttonTap;
    int _userTitleID = 0;
};

} // namespace Game
