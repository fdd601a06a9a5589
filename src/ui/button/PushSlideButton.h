#pragma once
#include "ui/button/PushAnimationButtonBase.h"

namespace Game {

// Moves aside while it is pressed.
class PushSlideButton : public PushAnimationButtonBase {
public:
    FIELDS(PushAnimationButtonBase, _slideTarget, _slideVec, _slideTime)

    void ButtonDownAnimation() override;
    void ButtonUpAnimation() override;

private:
    Ref<SceneObject> _slideTarget;
    Vector2 _slideVec{-60, 0}; // where it stands while pressed
    float _slideTime = 0.1f;
};

} // namespace Game
