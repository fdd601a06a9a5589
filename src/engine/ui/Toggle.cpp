/*
 * Switches a state on each click while interactable, keeps the mark in step, and tells listeners
 * only of real changes.
 */
#include "engine/ui/Toggle.h"

CLASS(Toggle)

void Toggle::OnCreated() {
    Selectable::OnCreated();
    if (mark) mark->SetActive(_isOn);
}

void Toggle::SetOn(bool on) {
    if (_isOn == on) return;
    _isOn = on;
    if (mark) mark->SetActive(on);
    changed.Send(on);
    onChange(on);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) SetOn(!_isOn);
}
