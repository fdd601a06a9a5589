#pragma once
#include "engine/draw/TouchArea.h"
#include "engine/scene/SceneObject.h"

namespace Kesh {

// Catches the touches meant for its siblings, and shows nothing.
class Touchable : public TouchArea {
public:
    static constexpr const char* _touchObjName = "TouchableObject";

    static Ref<SceneObject> AttachTouchableObject(const Ref<SceneObject>& parent); // over all of it; one is enough
    static void DetachTouchableObject(const Ref<SceneObject>& parent);
};

} // namespace Kesh
