#pragma once
#include "framework/dialog/Dialog.h"
#include "framework/frame/WaitTimerSecond.h"

namespace Kesh {

// Closes its dialog when it has been shown for some time.
class DialogHideTimer : public Component {
public:
    FIELDS(Component, hideAndDestroy, waitSecond)
    MESSAGES(Component, OnDialogShowAnimationEnd, OnDialogRemoved)
    bool hideAndDestroy = true;
    float waitSecond = 3;

    void OnCreated() override;
    void OnDialogShowAnimationEnd();
    void OnDialogRemoved();

private:
    Ref<WaitTimerSecondComponent> waitTimer;
    Ref<Dialog> dialog;
};

} // namespace Kesh
