#pragma once
#include "framework/dialog/Dialog.h"
#include "framework/dialog/PointerEventComponent.h"
#include "framework/frame/WaitTimerSecond.h"

namespace Kesh {

// Closes its dialog with a touch anywhere, once.
class DialogHideOnTouch : public Component {
public:
    FIELDS(Component, hideAndDestroy, touchWaitTime)
    MESSAGES(Component, OnDialogAdded, OnDialogRemoved)
    bool hideAndDestroy = true;
    float touchWaitTime = 0.1f; // seconds in which touches do nothing yet

    void OnDialogAdded();
    void OnDialogRemoved();
    void OnDestroyed() override;

private:
    void OnEndWait(int);
    void OnPointerDown();
    void DropTouchArea();

    Ref<Dialog> dialog;
    WaitTimerSecond waitTimer;
    Ref<PointerEventComponent> pointerDownComponent;
};

} // namespace Kesh
