#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/input/RawInput.h"

// The mouse or one finger: what it is over, what it holds and drags.
class Pointer {
public:
    explicit Pointer(int finger) { _event.finger = finger; }

    void Take(const PointerInput& input);
    void Turn(const WheelInput& wheel);
    void LookAgain();              // something may have moved below it
    static void LookAtLastPress(); // the same where the player pressed last
    static void AwaitGlance();     // something new has come there, which the player can't have seen yet

    int Finger() const { return _event.finger; }
    Vector2 Position() const { return _event.position; }
    bool IsDown() const { return _isDown; }
    bool Presses(const SceneObject& area) const { return _pressed && _pressed->IsBelow(area); } // something in it

private:
    void MoveTo(Vector2 position);
    void Press();
    void BeginDrag();
    void Release(bool cancelled);
    void Enter(const Ref<SceneObject>& front);

    PointerEvent _event;
    bool _isDown = false;
    Ref<SceneObject> _front;                // whose graphic lies in front
    std::vector<Ref<SceneObject>> _entered; // it and those above it that want to know, the innermost first
    Ref<SceneObject> _pressed, _mayBeDragged;
};
