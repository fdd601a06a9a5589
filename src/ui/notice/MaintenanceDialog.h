#pragma once
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// Says that the game server is being worked on, and where to read more. Its answer is always no.
class MaintenanceDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _buttonReload, _buttonWebsite, _buttonTwitter)

    void OnBegin() override;

private:
    Ref<PushZoomButton> _buttonReload, _buttonWebsite, _buttonTwitter;
};

} // namespace Game
