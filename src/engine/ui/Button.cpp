/*
 * Sends the scene's message, then calls the code's handlers; neither while not interactable.
 */
#include "engine/ui/Button.h"

CLASS(Button)

void Button::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable()) return;
    clicked.Send();
    onClick();
}
