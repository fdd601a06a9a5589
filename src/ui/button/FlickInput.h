#pragma once
#include "ui/button/PushZoomButton.h"

namespace Game {

// A button over pages: a tap is its click, a long swipe a step to another page. Its object needs the "EventTrigger"
// that takes drags.
//
//     _flickInput->pageDragCallback = {this, [this](int step) { ShowPage(_page + step); }};
class FlickInput : public PushZoomButton {
public:
    FIELDS(PushZoomButton, pageDragDistance)

    float pageDragDistance = 200; // in units of the canvas, which a swipe has to pass
    Action<int> pageDragCallback;

    void InitTriggerEvent() override;
    void OnPointerExit(const PointerEvent&) override;
    virtual void OnBeginDrag(const PointerEvent&);
    virtual void OnEndDrag(const PointerEvent&);

protected:
    virtual float Way(Vector2 swipe) const = 0;     // along its axis
    virtual int StepTo(bool isRightOrUp) const = 0; // what the callback gets
};

} // namespace Game
