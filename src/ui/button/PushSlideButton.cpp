/*
 * Slides its target to _slideVec during a press and back to zero, so the target should rest at
 * zero.
 */
#include "ui/button/PushSlideButton.h"
#include "engine/motion/Tween.h"

namespace Game {
CLASS(PushSlideButton)

void PushSlideButton::ButtonDownAnimation() {
    Tween::Move(_slideTarget, _slideVec, _slideTime, Snap::units);
}

void PushSlideButton::ButtonUpAnimation() {
    Tween::Move(_slideTarget, {}, _slideTime, Snap::units);
}

} // namespace Game
