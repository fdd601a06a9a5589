#pragma once
#include "framework/dialog/Dialog.h"
#include "framework/dialog/DialogGrayOut.h"

namespace Kesh {

// Holds one dialog of a stack, between what keeps touches from those behind it and from itself.
class DialogContainer : public Component {
public:
    static Ref<DialogContainer> MakeDialogContainer(const Ref<SceneObject>& p);
    void SetDialog(Ref<Dialog> dialog); // none lets go of it
    void ClearContainObject();
    void OnAnimation(bool flg);

private:
    Ref<Dialog> containDialog;
    Ref<DialogGrayOut> containGrayOutBG, containGrayOutFGInAnimation;
};

} // namespace Kesh
