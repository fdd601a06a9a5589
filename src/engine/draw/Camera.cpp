/*
 * Converts between window pixels and world units for a camera without perspective. ToWorld and
 * ToScreen are each other's inverse and share one scale, which follows the canvas until a size of
 * its own is set.
 */
#include "engine/draw/Camera.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scenes.h"

CLASS(Camera)

Ref<Camera> Camera::Main() {
    for (const auto& camera : Scenes::FindAll<Camera>())
        if (camera->isMain && camera->IsActiveAndEnabled()) return camera;
    return nullptr;
}

float Camera::OrthographicSize() const {
    return _orthographicSize > 0 ? _orthographicSize : Canvas::Size().y / 2;
}

void Camera::SetOrthographicSize(float size) {
    // The canvas's own size goes on following the window.
    _orthographicSize = size == Canvas::Size().y / 2 ? 0 : size;
    Changes::drawing = true;
}

float Camera::PixelsPerUnit() const {
    // A window 1280 pixels high with a size of 5 shows 10 units, so 128 pixels for each.
    return _orthographicSize > 0 ? Screen::Size().y / (2 * _orthographicSize) : Canvas::Scale();
}

Vector3 Camera::ToWorld(Vector3 screenPoint) const {
    const Vector3 place = Object()->WorldPosition();
    // The camera's place is at the window's middle: at 128 pixels per unit, 256 pixels to the
    // right are 2 units.
    const Vector2 fromMiddle = (Vector2(screenPoint) - Screen::Size() * 0.5f) * (1 / PixelsPerUnit());
    return {place.x + fromMiddle.x, place.y + fromMiddle.y, place.z + screenPoint.z};
}

Vector3 Camera::ToScreen(Vector3 worldPoint) const {
    const Vector3 fromCamera = worldPoint - Object()->WorldPosition();
    const Vector2 onScreen = Vector2(fromCamera) * PixelsPerUnit() + Screen::Size() * 0.5f;
    return {onScreen.x, onScreen.y, fromCamera.z};
}
