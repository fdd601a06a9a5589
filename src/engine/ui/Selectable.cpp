/*
 * Tracks press, hover and interactability, and chooses the image's sprite anew in ShowState after
 * each change. The pressed sprite needs both flags, so it goes when the pointer slides off and
 * returns with it. Disabling the component clears both.
 */
#include "engine/ui/Selectable.h"

void Selectable::OnCreated() {
    ShowState();
}

void Selectable::OnDisabled() {
    _isDown = _isOver = false;
    ShowState();
}

void Selectable::SetInteractable(bool interactable) {
    _interactable = interactable;
    ShowState();
}

void Selectable::ShowState() {
    auto* image = Object()->FindComponent<Image>();
    if (!image) return;
    const Shared<Sprite>& shown = image->sprite;
    // Noted before the choice below, so that it can come back after a press.
    if (shown != pressed && shown != disabled) _normal = shown; // code may have set another one
    auto& special = _interactable ? pressed : disabled;
    bool isNormal = _interactable && !(_isDown && _isOver);
    // An empty choice leaves the image alone.
    if (auto& wanted = special && !isNormal ? special : _normal) image->sprite = wanted;
}

void Selectable::OnPointerEnter(const PointerEvent&) {
    _isOver = true;
    ShowState();
}
void Selectable::OnPointerExit(const PointerEvent&) {
    _isOver = false;
    ShowState();
}
void Selectable::OnPointerDown(const PointerEvent&) {
    _isDown = true;
    ShowState();
}
void Selectable::OnPointerUp(const PointerEvent&) {
    _isDown = false;
    ShowState();
}
