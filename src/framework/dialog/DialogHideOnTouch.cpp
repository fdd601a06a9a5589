#include "framework/dialog/DialogHideOnTouch.h"
#include "framework/dialog/DialogGrayOut.h"
#include "framework/util/Util.h"

namespace Kesh {
CLASS(DialogHideOnTouch)
CLASS(PointerEventComponent)

void DialogHideOnTouch::OnDialogAdded() {
    if (!IsEnabled()) return;
    dialog = Util::GetComponent<Dialog>(Object());
    auto area = DialogGrayOut::MakeDialogGrayOut(Object()->Parent(), 2000, 2000)->Object();
    area->SetSiblingIndex(Object()->SiblingIndex() + 1);
    pointerDownComponent = area->Add<PointerEventComponent>();
    waitTimer.Start(touchWaitTime, {this, &DialogHideOnTouch::OnEndWait});
}

void DialogHideOnTouch::OnEndWait(int) {
    if (pointerDownComponent) pointerDownComponent->onPointerDown += {this, &DialogHideOnTouch::OnPointerDown};
}

void DialogHideOnTouch::OnPointerDown() {
    if (!IsEnabled()) return;
    SetEnabled(false);
    dialog->Hide(hideAndDestroy);
}

void DialogHideOnTouch::OnDialogRemoved() {
    SetEnabled(false);
    DropTouchArea();
}

void DialogHideOnTouch::OnDestroyed() {
    waitTimer.Clear();
    DropTouchArea();
}

void DialogHideOnTouch::DropTouchArea() {
    if (pointerDownComponent) pointerDownComponent->Object()->Destroy();
}

} // namespace Kesh
