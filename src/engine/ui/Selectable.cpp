#include "engine/ui/Selectable.h"

void Selectable::OnCreated() {
    if (auto* image = Object()->FindComponent<Image>(); image && !normal) normal = image->sprite;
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
    auto& wanted = !_interactable ? disabled : _isDown && _isOver ? pressed : normal;
    if (auto& shown = wanted ? wanted : normal) image->sprite = shown;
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
