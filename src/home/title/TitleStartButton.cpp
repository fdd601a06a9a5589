/*
 * Passes clicks on to onClickAction and shows the progress of the start through flags and states
 * of one animator. Presses set the flags directly, while PushStartButton and ResetStartButton
 * first look at the current state.
 */
#include "home/title/TitleStartButton.h"

CLASS(TitleStartButton)

void TitleStartButton::OnPointerClick(const PointerEvent&) {
    // A pointer that has left the button or is dragging doesn't count as a click.
    if (!Enable() || !_isEnter || _isDrag || !onClickAction) return;
    ButtonClickAnimation();
    onClickAction();
}

void TitleStartButton::OnPointerUp(const PointerEvent&) {
    if (Enable()) _isDown = false; // what the button shows next, the click decides
}

void TitleStartButton::ButtonDownAnimation() {
    _animationTarget->SetBool("Push", true);
}
void TitleStartButton::ButtonUpAnimation() {
    _animationTarget->SetBool("Init", true);
}
void TitleStartButton::ButtonClickAnimation() {
    _animationTarget->SetBool("Transition", true);
}

void TitleStartButton::SetLoading(bool enable) {
    _animationTarget->SetBool("Loading", enable);
}

void TitleStartButton::ResetStartButton() {
    if (_animationTarget->State() != "start") _animationTarget->SetBool("Init", true);
    SetLoading(false);
}

void TitleStartButton::PushStartButton() {
    // The state is read once. From "start" both flags are set, from "Push" only the transition,
    // and in any other state nothing, so a second call doesn't replay the press.
    const std::string state = _animationTarget->State();
    if (state == "start") ButtonDownAnimation();
    if (state == "start" || state == "Push") ButtonClickAnimation();
}
