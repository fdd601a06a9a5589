#pragma once
#include "engine/core/Action.h"
#include "engine/scene/Component.h"

struct GestureEvent {
    Ref<Component> sender;
    float scale = 1;  // factor since the last event
    Vector2 movement; // since the last event, in the object's own units
};
