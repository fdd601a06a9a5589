#pragma once
#include "engine/scene/Routine.h"

class Animator;

namespace Kesh {

// co_await WaitForAnimation(_animator): until the state that it is in now has played once, another one has begun, or it
// has been hidden or switched off.
struct WaitForAnimation : Until {
    explicit WaitForAnimation(Ref<Animator> animator);
};

} // namespace Kesh
