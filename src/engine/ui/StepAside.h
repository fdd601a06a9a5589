#pragma once
#include "engine/scene/SceneObject.h"

// Who taps on in one place, at whatever rhythm, must not answer what comes up there, not even with a no: it may give up
// a battle. A window that asks something steps up or down for that, as little as it takes: none of its answers lies
// where somebody has tapped last. One that slides in has to do so before it leaves the place where it will stand.
//
// Nor does any of them lie over a part of the screen that is to be kept clear, as long as the window has room beside
// it. That also holds for the one button of a window that only tells something, which may well lie below the finger.
void StepAside(SceneObject& window, const std::vector<Ref<SceneObject>>& answers);

// Where one tap pays for something or gives it up: who taps on after a window has closed must not hit it.
class KeepClear : public Component {};
