#pragma once
#include "engine/draw/TouchArea.h"

namespace Kesh {

// Takes the touches. In spite of its name, it shows nothing.
class DialogGrayOut : public TouchArea {
public:
    static Ref<DialogGrayOut> MakeDialogGrayOut(const Ref<SceneObject>& p, float width, float height);
    void SetWH(float width, float height);
};

// The same, to be laid out in templates.
class GrayoutGraphic : public TouchArea {};

} // namespace Kesh
