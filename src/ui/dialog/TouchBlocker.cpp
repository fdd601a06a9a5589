/*
 * Fades a cover in and out over its parent. It starts with a clear image, SetBlock activates it
 * and fades it to _fadeAlpha, and on the way back the object is switched off only when the fade
 * has ended. CloseAndDestroy ends the same way but destroys it.
 */
#include "ui/dialog/TouchBlocker.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/scene/Scenes.h"

CLASS(TouchBlocker)

Ref<SceneObject> TouchBlocker::AttachTouchBlocker(const Ref<SceneObject>& parent) {
    auto object = SceneObject::Make(_touchObjName, parent);
    object->Add<TouchBlocker>();
    object->Add<Image>()->color = Color{0, 0, 0, 0};
    object->FillParent();
    return object;
}

bool TouchBlocker::IsAny() {
    return std::ranges::any_of(Scenes::FindAll<TouchBlocker>(), [](auto& blocker) { return blocker->takesBackKey; });
}

void TouchBlocker::SetBlock(bool enable) {
    auto object = Object();
    if (enable) {
        object->SetActive(true);
        Fade(_fadeAlpha, nullptr);
    } else {
        Fade(0, {object, [object] { object->SetActive(false); }});
    }
}

void TouchBlocker::CloseAndDestroy() {
    Fade(0, {Object(), &SceneObject::Destroy});
}

void TouchBlocker::Fade(float alpha, Action<> then) {
    // Without this, a SetBlock(true) during a fade-out would still be followed by the old fade's
    // end, which switches the object off.
    _fade.Kill();
    const Ref<CanvasGroup> scenery = Object()->Get<CanvasGroup>(); // more than a colour may lie behind a window
    _fade = Tween::Alpha(scenery ? Ref<Component>(scenery) : Object()->GetGraphic(), alpha, _fadeTime)
                .OnComplete(std::move(then));
}

void TouchBlocker::SetRectFromTarget(const Ref<SceneObject>& target) {
    Object()->SetSizeDelta(target->Size());
    Object()->SetWorldPosition(target->WorldPosition());
}
