#pragma once
#include "ui/button/FlickInput.h"

namespace Game {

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
