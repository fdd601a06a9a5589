/*
 * Adds swipes to the zooming button: a drag that goes far enough along the axis of the derived
 * class calls pageDragCallback with its step.
 */
#include "ui/button/FlickInput.h"
#include "engine/draw/Canvas.h"

namespace Game {

void FlickInput::InitTriggerEvent() {
    PushZoomButton::InitTriggerEvent();
    const auto trigger = Object()->Get<EventTriggerBase>();
    if (!trigger) return;
    AddTriggerEvent(*trigger, PointerEventType::beginDrag, {this, &FlickInput::OnBeginDrag});
    AddTriggerEvent(*trigger, PointerEventType::endDrag, {this, &FlickInput::OnEndDrag});
}

void FlickInput::OnPointerExit(const PointerEvent& event) {
    if (Enable()) PushZoomButton::OnPointerExit(event);
}

void FlickInput::OnBeginDrag(const PointerEvent&) {
    // Marks the press as a drag, which keeps the base class from clicking or counting a hold. The
    // next press clears it.
    if (Enable() && !isLongTapped()) _isDrag = true;
}

void FlickInput::OnEndDrag(const PointerEvent& event) {
    if (!Enable() || isLongTapped() || event.isCancelled) return;
    // With a canvas scale of 2, a swipe of 500 makes 250 units and turns the page at the default
    // distance of 200; one of 400 makes exactly 200 and does not.
    const float way = Way(event.position - event.pressPosition) / Canvas::Scale();
    if (std::abs(way) > pageDragDistance) pageDragCallback(StepTo(way > 0));
}

} // namespace Game
