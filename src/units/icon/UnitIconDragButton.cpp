/*
 * Lets FlickInput judge the movement first, then ends the press if it is a drag.
 */
#include "units/icon/UnitIconDragButton.h"

namespace Game {
CLASS(UnitIconDragButton)

void UnitIconDragButton::OnBeginDrag(const PointerEvent& event) {
    FlickInput::OnBeginDrag(event);
    if (isDrag()) OnPointerUp(event);
}

} // namespace Game
