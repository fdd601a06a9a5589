#pragma once
#include "engine/scene/Routine.h"

class Animator;

namespace Kesh {

// co_await WaitForAnimation(_animator): until the state that it is in now has played once, or another one has begun.
struct WaitForAnimation : Until {
    explicit WaitForAnimation(Ref<Animator> animator);
};

} // namespace Kesh
