#pragma once
#include "engine/input/PointerHandlers.h"
#include "engine/scene/ClassInfo.h"

namespace Kesh {

// Tells others that its object was pressed.
class PointerEventComponent : public Component, public PressHandler {
public:
    Event<> onPointerDown;
    void OnPointerDown(const PointerEvent&) override { onPointerDown(); }
};

} // namespace Kesh
