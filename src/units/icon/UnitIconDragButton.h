#pragma once
#include "ui/button/FlickInput.h"

namespace Game {

// Over a unit on one of several pages: a swipe to the right is a step to the page before it (-1), one to the left to
// the next.
class UnitIconDragButton : public FlickInput {
public:
    UnitIconDragButton() { pageDragDistance = 100; }
    void OnBeginDrag(const PointerEvent& event) override; // ends the press

protected:
    float Way(Vector2 swipe) const override { return swipe.x; }
    int StepTo(bool isRightOrUp) const override { return isRightOrUp ? -1 : 1; }
};

} // namespace Game
