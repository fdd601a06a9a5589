#pragma once
#include "engine/scene/SceneObject.h"

// What a handler learns about a pointer: the mouse or one finger. Positions are pixels of the window, y upwards. An
// event that has nothing to do with a pointer leaves everything empty.
struct PointerEvent {
    int finger = 0; // 0 is the mouse
    Vector2 position;
    Vector2 pressPosition;    // where the last press began
    Vector2 delta;            // since the last event of this pointer
    Vector2 scroll;           // lines of the wheel, to the right and upwards
    Ref<SceneObject> dragged; // while a drag runs: the object that took it
    bool isCancelled = false; // the system took the finger away, it was not lifted

    bool IsFurtherThan(float pixels) const; // from where the press began
};
