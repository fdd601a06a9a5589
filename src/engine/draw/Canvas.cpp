/*
 * Fits the interface to the window and converts between window pixels and the canvas's units. The
 * scale follows from the window and the smallest size, and the canvas's size from the scale. With
 * a camera, points go through it; without one, the world's origin lies at the window's middle.
 */
#include "engine/draw/Canvas.h"
#include "engine/core/Screen.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <atomic>

CLASS(Canvas)

static std::atomic<Vector2> smallest = Vector2(720, 1280);

void Canvas::SetSmallest(Vector2 size) {
    smallest = size;
    Changes::drawing = Changes::layout = true;
}

float Canvas::Scale() {
    const Vector2 size = Screen::Size(), least = smallest;
    // The smaller ratio keeps both sides at or above the least: 1440 x 1280 pixels give min(2, 1)
    // = 1, so 1440 x 1280 units.
    return std::min(size.x / least.x, size.y / least.y);
}

Vector2 Canvas::Size() {
    return Screen::Size() * (1 / Scale());
}

void Canvas::FitWindow() {
    const Vector2 size = Size(), window = Screen::Size(), column = smallest;
    // Compares the two shapes without dividing. At 1440 x 1280 the window is wider than the
    // column, and 720 units lie beside it.
    const bool isWide = window.x * column.y > window.y * column.x;
    Object()->SetBesideColumn(isWide ? size.x - column.x : 0);
    // This runs on every frame, so an unchanged size ends here.
    if (Object()->HasRect() && Object()->SizeDelta() == size) return;
    Object()->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    Object()->SetPivot({0.5f, 0.5f});
    Object()->SetSizeDelta(size);
}

Vector2 Canvas::ToLocal(Vector2 screenPoint) const {
    if (const Camera* seenThrough = camera->Get()) return Object()->ToLocal(seenThrough->ToWorld(screenPoint));
    return Object()->ToLocal((screenPoint - Screen::Size() * 0.5f) * (1 / Scale()));
}

Vector2 Canvas::ToScreen(Vector2 localPoint) const {
    const Vector3 world = Object()->ToWorld(localPoint);
    if (const Camera* seenThrough = camera->Get()) return seenThrough->ToScreen(world);
    return Vector2(world) * Scale() + Screen::Size() * 0.5f;
}

Vector2 Canvas::MiddleOf(const SceneObject& object) {
    const Vector3 middle = object.ToWorld(object.Rectangle().Center());
    if (const auto canvas = Above(object)) return canvas->ToScreen(canvas->Object()->ToLocal(middle));
    return Vector2(middle) * Scale() + Screen::Size() * 0.5f;
}

Ref<Canvas> Canvas::Above(const SceneObject& object) {
    Ref<Canvas> outermost = object.Get<Canvas>();
    // Goes on to the root, so an outer canvas replaces one found further in.
    for (auto parent = object.Parent(); parent; parent = parent->Parent())
        if (auto canvas = parent->Get<Canvas>()) outermost = canvas;
    return outermost;
}
