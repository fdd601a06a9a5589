#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Routine.h"

// A tap does nothing when its object goes before the finger does. So wait before the rows of a newer list take the
// place of those that the player can tap:
//
//     co_await Release();
inline Until Release() {
    return {[] { return !Input::IsPointerDown(); }};
}
