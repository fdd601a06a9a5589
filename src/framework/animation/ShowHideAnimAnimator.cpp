/*
 * Passes show and hide on to the animator as a boolean, then watches its state each frame and
 * calls EndAnimation once that has played past its end.
 */
#include "framework/animation/ShowHideAnimAnimator.h"
#include "engine/motion/Animator.h"
#include "framework/util/Util.h"

namespace Kesh {
CLASS(ShowHideAnimAnimator)

Ref<Animator> ShowHideAnimAnimator::GetAnimator() const {
    return Util::GetComponent<Animator>(Object());
}

void ShowHideAnimAnimator::OnShowStart() {
    lastShortNameHash = 0;
    GetAnimator()->SetBool(parameterName, true);
}

void ShowHideAnimAnimator::OnHideStart() {
    GetAnimator()->SetBool(parameterName, false);
}

void ShowHideAnimAnimator::OnFrame() {
    if (animationState == AnimationState::None) return;
    auto animator = GetAnimator();
    if (animator->NormalizedTime() <= 1) return;
    // When hiding begins, the animator may still be in the state that showed the object, already
    // past its end. Its remembered hash keeps that from counting as the end of the hide.
    if (animationState == AnimationState::Show)
        lastShortNameHash = animator->StateHash();
    else if (animator->StateHash() == lastShortNameHash)
        return;
    EndAnimation();
}

void ShowHideAnimAnimator::Land() {
    GetAnimator()->Advance(10000);
}

} // namespace Kesh
