/*
 * Puts one touch-catching child of a fixed name below a parent and takes it away again; both calls
 * recognise it by that name alone.
 */
#include "framework/util/Touchable.h"

namespace Kesh {
CLASS(Touchable)

Ref<SceneObject> Touchable::AttachTouchableObject(const Ref<SceneObject>& parent) {
    if (auto attached = parent->Find(_touchObjName)) return attached;
    auto object = SceneObject::Make(_touchObjName, parent);
    object->Add<Touchable>();
    object->FillParent();
    return object;
}

void Touchable::DetachTouchableObject(const Ref<SceneObject>& parent) {
    if (auto attached = parent->Find(_touchObjName)) attached->Destroy();
}

} // namespace Kesh
