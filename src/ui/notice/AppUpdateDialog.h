#pragma once
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// Says that there is a newer version. It stays until the player leaves the game.
class AppUpdateDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _buttonStore)

    void OnBegin() override;
    Routine OpenAppStoreRoutine();

private:
    Ref<PushZoomButton> _buttonStore;
};

} // namespace Game
