#include "framework/dialog/DialogContainer.h"
#include "framework/dialog/DialogParent.h"
#include "framework/util/Util.h"

namespace Kesh {
CLASS(DialogContainer)

Ref<DialogContainer> DialogContainer::MakeDialogContainer(const Ref<SceneObject>& p) {
    auto object = SceneObject::Make("DialogContainer", p);
    object->AddRect();
    object->SetLayer(p->Layer());
    return object->Add<DialogContainer>();
}

void DialogContainer::SetDialog(Ref<Dialog> dialog) {
    DialogParent::SetDialogParentRectTransformParam(Object());
    ClearContainObject();
    if (!dialog) return;
    containDialog = dialog;
    auto makeGrayOut = [&](const char* name) {
        auto made = DialogGrayOut::MakeDialogGrayOut(Object(), 10000, 10000);
        made->Object()->SetName(name);
        return made;
    };
    if (dialog->backgroundGrayOut) containGrayOutBG = makeGrayOut("GrayOutBG");
    Util::AddChildKeepLocalParam(Object(), dialog->Object());
    if (dialog->foregroundGrayOutInAnimation) containGrayOutFGInAnimation = makeGrayOut("GrayOutFGInAnimation");
    auto animation = dialog->showHideAnim();
    animation->onAnimation += {this, &DialogContainer::OnAnimation};
    OnAnimation(animation->animationState != ShowHideAnim::AnimationState::None);
}

void DialogContainer::ClearContainObject() {
    if (containDialog) {
        Util::AddChildKeepLocalParam(nullptr, containDialog->Object());
        containDialog->showHideAnim()->onAnimation -= {this, &DialogContainer::OnAnimation};
    }
    containDialog = nullptr;
    for (auto* grayOut : {&containGrayOutBG, &containGrayOutFGInAnimation})
        if (*grayOut) (*grayOut)->Object()->Destroy();
}

void DialogContainer::OnAnimation(bool flg) {
    if (containGrayOutFGInAnimation) containGrayOutFGInAnimation->Object()->SetActive(flg);
}

} // namespace Kesh
