#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// Shows what another device needs to take this account over. Nothing of it may get into a log.
class PasscodeViewDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _captionText, _captionText2, _buttonCopy, _buttonCopy2, _buttonClose)

    void SetPasscodeText(const std::string& caption); // 8 letters of the id, then 7 of the password
    void OnBegin() override;

private:
    Ref<Text> _captionText, _captionText2;
    Ref<PushZoomButton> _buttonCopy, _buttonCopy2, _buttonClose;
};

} // namespace Game
