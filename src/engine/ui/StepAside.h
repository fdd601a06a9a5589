#pragma once
#include "engine/scene/SceneObject.h"

// A player who goes on tapping in one place must not answer a question that comes up there, not even with a no: it may
// give up a battle. So a window that asks something moves up or down, as little as it takes, until none of its answers
// lies where the last tap was. One that slides in does so before it leaves its place.
//
// Nor do the answers lie over a part of the screen that is to be kept clear, while there is room beside it. The one
// button of a window that only tells something may lie below the finger, but not there either.
void StepAside(SceneObject& window, const std::vector<Ref<SceneObject>>& answers);

// A part of the screen where one tap pays or gives something up. Taps on a window above must not go on into it.
class KeepClear : public Component {};
