/*
 * Adds a flash and a beating icon to the sliding of the base button, both switched on by the press
 * and off by the release.
 */
#include "home/top/HomeSideButton.h"

namespace Game {
CLASS(HomeSideButton)

void HomeSideButton::ButtonDownAnimation() {
    PushSlideButton::ButtonDownAnimation();
    _buttonFlash->SetActive(true);
    _iconZoomAnimator->Play("Loop");
}

void HomeSideButton::ButtonUpAnimation() {
    PushSlideButton::ButtonUpAnimation();
    _buttonFlash->SetActive(false);
    _iconZoomAnimator->Play("Stop");
}

} // namespace Game
