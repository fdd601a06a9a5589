#pragma once
#include "engine/scene/Component.h"

namespace Game {

// Lets the DragThreshold on its object follow the width of the screen.
class EventDragThresholdRatioSetter : public Component {
public:
    FIELDS(Component, _dragStartRatio)
    void OnBegin() override;

private:
    float _dragStartRatio = 0.015f;
};

} // namespace Game
