#pragma once
#include "engine/input/GestureEvent.h"
#include "engine/input/PointerHandlers.h"

// One finger comes and goes without moving on.
class TapGesture : public Component, public PressHandler {
public:
    Event<const GestureEvent&> tapped;

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;
    void OnDisabled() override { _fingers = 0; }

private:
    int _fingers = 0;
    bool _wasAlone = true; // since the first of them came
};
