#include "framework/dialog/DialogHideTimer.h"
#include "framework/util/Util.h"

namespace Kesh {
CLASS(DialogHideTimer)

void DialogHideTimer::OnCreated() {
    waitTimer = Object()->Add<WaitTimerSecondComponent>();
    dialog = Util::GetComponent<Dialog>(Object());
}

void DialogHideTimer::OnDialogShowAnimationEnd() {
    if (!IsEnabled()) return;
    waitTimer->Clear();
    waitTimer->StartTimer(waitSecond, {this, [this](int) { dialog->Hide(hideAndDestroy); }});
}

void DialogHideTimer::OnDialogRemoved() {
    if (IsEnabled()) waitTimer->Clear();
}

} // namespace Kesh
