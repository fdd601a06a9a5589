/*
 * Takes the state's hash once, when the wait is made, and compares the animator with it at each
 * check.
 */
#include "framework/animation/WaitForAnimation.h"
#include "engine/motion/Animator.h"

namespace Kesh {

WaitForAnimation::WaitForAnimation(Ref<Animator> animator)
    : Until{[animator, hash = animator->StateHash()] {
          return !animator || animator->StateHash() != hash || !animator->IsPlaying();
      }} {}

} // namespace Kesh
