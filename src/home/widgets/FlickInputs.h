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

    float pageDragDistance = 200; // pixels of the window, which a swipe has to pass
    Action<int> pageDragCallback;

    void InitTriggerEvent() override;
    void OnPointerExit(const PointerEvent&) override;
    virtual void OnBeginDrag(const PointerEvent&);
    virtual void OnEndDrag(const PointerEvent&);

protected:
    virtual float Way(Vector2 swipe) const = 0;     // along its axis
    virtual int StepTo(bool isRightOrUp) const = 0; // what the callback gets
};

// To the right -1, to the left 1.
class InfoAreaFlickInput : public FlickInput {
    float Way(Vector2 swipe) const override { return swipe.x; }
    int StepTo(bool isRightOrUp) const override { return isRightOrUp ? -1 : 1; }
};

// To the right 1, to the left -1.
class SelectCountryFlickInput : public FlickInput {
    float Way(Vector2 swipe) const override { return swipe.x; }
    int StepTo(bool isRightOrUp) const override { return isRightOrUp ? 1 : -1; }
};

// Upwards -1, downwards 1.
class SelectGachaFlickInput : public FlickInput {
    float Way(Vector2 swipe) const override { return swipe.y; }
    int StepTo(bool isRightOrUp) const override { return isRightOrUp ? -1 : 1; }
};

} // namespace Game
