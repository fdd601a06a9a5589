#pragma once
#include "engine/draw/TouchArea.h"

namespace Kesh {

// Takes the touches, and shows nothing for all its name.
class DialogGrayOut : public TouchArea {
public:
    static Ref<DialogGrayOut> MakeDialogGrayOut(const Ref<SceneObject>& p, float width, float height);
    void SetWH(float width, float height);
};

// The same, to be laid out in templates.
class GrayoutGraphic : public TouchArea {};

} // namespace Kesh
