#pragma once
#include "engine/scene/SceneObject.h"

// Who taps on in one place, at whatever rhythm, must not answer what comes up there. A window that asks something steps
// up or down for that, as little as it takes: none of these answers lies where somebody has tapped last.
void StepAside(SceneObject& window, const std::vector<Ref<SceneObject>>& answers);
