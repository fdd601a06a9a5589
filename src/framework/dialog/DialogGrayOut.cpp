#include "framework/dialog/DialogGrayOut.h"
#include "engine/scene/SceneObject.h"

namespace Kesh {
CLASS(DialogGrayOut)
CLASS(GrayoutGraphic)

Ref<DialogGrayOut> DialogGrayOut::MakeDialogGrayOut(const Ref<SceneObject>& p, float width, float height) {
    auto made = SceneObject::Make("DialogGrayOut", p)->Add<DialogGrayOut>();
    made->Object()->SetLayer(p->Layer());
    made->SetWH(width, height);
    return made;
}

void DialogGrayOut::SetWH(float width, float height) {
    Object()->SetSize({width, height});
}

} // namespace Kesh
