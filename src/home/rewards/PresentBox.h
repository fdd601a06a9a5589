#pragma once
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// The window of a box whose content takes care of itself. It makes no sound.
class PresentBox : public ZoomDialog<> {
public:
    FIELDS(ZoomWindow, _buttonClose)

    PresentBox() { _destroy = enableDefaultOpenSE = false; }
    void OnBegin() override;

private:
    Ref<PushZoomButton> _buttonClose;
};

} // namespace Game
