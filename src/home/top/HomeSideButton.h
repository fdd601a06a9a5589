#pragma once
#include "engine/motion/Animator.h"
#include "ui/button/PushSlideButton.h"

namespace Game {

// A way at the edge of the home screen. While it is held it comes forward, its icon beating in the light.
class HomeSideButton : public PushSlideButton {
public:
    FIELDS(PushSlideButton, _buttonFlash, _iconZoomAnimator)

    void ButtonDownAnimation() override;
    void ButtonUpAnimation() override;

private:
    Ref<SceneObject> _buttonFlash;
    Ref<Animator> _iconZoomAnimator; // with the states "Loop" and "Stop"
};

} // namespace Game
