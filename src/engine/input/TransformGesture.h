#pragma once
#include "engine/input/GestureEvent.h"
#include "engine/input/PointerHandlers.h"

// Fingers that move and pinch what they hold. The wheel pinches too.
class TransformGesture : public Component, public PressHandler, public DragHandler, public ScrollHandler {
public:
    Event<const GestureEvent&> started, changed, completed, cancelled;

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    bool OnScroll(const PointerEvent&) override;
    void OnDisabled() override;

private:
    struct Finger {
        int number;
        Vector2 place; // in the object's own units
    };
    Vector2 Middle() const;
    float Spread() const; // mean distance from the middle
    void End(const Event<const GestureEvent&>& event);

    std::vector<Finger> _fingers;
    bool _isRunning = false;
};
