#pragma once
#include "engine/motion/Animator.h"
#include "ui/button/PushAnimationButtonBase.h"

// The button with which the game begins. Its animator shows how far that is.
class TitleStartButton : public Game::PushAnimationButtonBase {
public:
    FIELDS(PushAnimationButtonBase, _animationTarget)

    void ResetStartButton(); // ready for a press
    void SetLoading(bool enable);
    void PushStartButton(); // as if it had been pressed

    void OnPointerClick(const PointerEvent& eventData) override;
    void OnPointerUp(const PointerEvent& eventData) override;
    void ButtonDownAnimation() override;
    void ButtonUpAnimation() override;
    void ButtonClickAnimation();

private:
    Ref<Animator> _animationTarget;
};
