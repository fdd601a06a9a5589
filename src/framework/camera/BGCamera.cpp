/*
 * Keeps a single camera object across scenes and hands out its canvases. The getters first call
 * Initialize, which does nothing once an instance is registered, and else takes one from the
 * scenes or makes one. Register decides who stays: the first persists, a later one is switched off
 * and destroyed.
 */
#include "framework/camera/BGCamera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundListener.h"
#include "framework/util/Util.h"

CLASS(BGCamera)

void BGCamera::Initialize() {
    if (firstBGCamera) return;
    auto existing = Scenes::FindAll<BGCamera>(); // one may stand in a scene whose objects are just being made
    (existing.empty() ? Make() : existing.front())->Register();
}

Ref<BGCamera> BGCamera::Make() {
    auto main = Camera::Main();
    const float size = main ? main->OrthographicSize() : 0;
    auto made = Kesh::Util::ResourceInstantiate<BGCamera>("UI/Camera/BGCamera");
    // Without a main camera the size is 0, and the resource keeps its own sizes.
    if (size > 0) {
        made->Object()->Get<Camera>()->SetOrthographicSize(size);
        made->tap_canvas->Object()->GetBelow<Camera>(true)->SetOrthographicSize(size);
    }
    for (auto& listener : Scenes::FindAll<SoundListener>()) listener->SetEnabled(listener->Object() == made->Object());
    return made;
}

// May run twice for one object, from OnCreated and from Initialize; the second call then matches
// neither branch.
void BGCamera::Register() {
    if (!firstBGCamera) {
        firstBGCamera = this;
        Object()->Persist();
    } else if (firstBGCamera.Get() != this) {
        Object()->SetActive(false);
        Object()->Destroy();
    }
}

Ref<Canvas> BGCamera::GetCanvas() {
    Initialize();
    return firstBGCamera->canvas;
}

Ref<Canvas> BGCamera::GetDialogCanvas() {
    Initialize();
    return firstBGCamera->dialog_canvas;
}

Ref<Canvas> BGCamera::GetTapCanvas() {
    Initialize();
    return firstBGCamera->tap_canvas;
}

Ref<Camera> BGCamera::CameraComponent() {
    Initialize();
    return firstBGCamera->Object()->Get<Camera>();
}
