#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Routine.h"

// A tap does nothing when its object goes before the finger does. So before newer rows take the place of the old ones,
// wait until the player presses none of them:
//
//     co_await Release(_itemListView->Object());
inline Until Release(Ref<SceneObject> list) {
    return {[list] { return !list || !Input::IsPressed(*list); }};
}
