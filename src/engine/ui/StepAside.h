#pragma once
#include "engine/scene/SceneObject.h"

// Who taps on in one place, at whatever rhythm, must not answer what comes up there, not even with a no: it may give up
// a battle. A window that asks something steps up or down for that, as little as it takes: none of its answers lies
// where somebody has tapped last. One that slides in has to do so before it leaves the place where it will stand.
void StepAside(SceneObject& window, const std::vector<Ref<SceneObject>>& answers);
