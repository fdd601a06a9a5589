#include "framework/dialog/Dialog.h"
#include "engine/scene/SceneObject.h"
#include "framework/animation/ShowHideAnimSlide.h"
#include "framework/dialog/DialogParent.h"

namespace Kesh {
CLASS(Dialog)

Ref<ShowHideAnim> Dialog::showHideAnim() {
    auto found = Object()->Get<ShowHideAnim>();
    return found ? found : Object()->Add<ShowHideAnimSlide>();
}

void Dialog::Send(std::string_view message) {
    Object()->SendMessage(message, Object());
}

void Dialog::Show(Ref<DialogParent> dlgparent) {
    dlgparent->AddDialog(this);
    Send("OnDialogShowAnimationStart");
    showHideAnim()->Show({this, [this] { Send("OnDialogShowAnimationEnd"); }});
}

void Dialog::Hide(bool destroy) {
    if (showHideAnim()->animationState == ShowHideAnim::AnimationState::Hide || !dialogParent || destroyReserved)
        return;
    destroyReserved = destroy;
    Send("OnDialogHideAnimationStart");
    showHideAnim()->Hide({this, &Dialog::OnHidden});
}

void Dialog::OnHidden() {
    Send("OnDialogHideAnimationEnd");
    if (dialogParent) dialogParent->RemoveDialog(this);
    if (destroyReserved) Object()->Destroy();
}

} // namespace Kesh
