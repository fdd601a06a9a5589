#pragma once
#include "engine/scene/Component.h"

// How far a press must move to become a drag, as long as this component is shown.
class DragThreshold : public Component {
public:
    FIELDS(Component, pixels)
    float pixels = 10;

    static float Pixels(); // what holds now; 10 where no screen asks for something else
    void OnEnabled() override;
    void OnDisabled() override;
};
