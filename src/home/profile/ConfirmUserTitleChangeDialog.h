#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// Asks whether a title is to be the player's own.
class ConfirmUserTitleChangeDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _titleText, _buttonYes, _buttonNo)

    void SetParam(int titleID);
    void OnBegin() override;

private:
    Ref<Text> _titleText;
    Ref<PushZoomButton> _buttonYes, _buttonNo;
};

} // namespace Game
