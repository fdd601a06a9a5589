/*
 * Counts the fingers on its object and reports a tap when a click comes, the latest press found no
 * other finger there, and the pointer is still within the drag threshold.
 */
#include "engine/input/TapGesture.h"
#include "engine/input/DragThreshold.h"

CLASS(TapGesture)

void TapGesture::OnPointerDown(const PointerEvent&) {
    _wasAlone = _fingers == 0;
    ++_fingers;
}

void TapGesture::OnPointerUp(const PointerEvent&) {
    if (_fingers > 0) --_fingers;
}

void TapGesture::OnPointerClick(const PointerEvent& event) {
    if (_wasAlone && !event.IsFurtherThan(DragThreshold::Pixels())) tapped({.sender = this});
}
