#pragma once
#include "engine/ui/LayoutPart.h"

// Makes its object just so large that it covers its parent without being distorted, and centres it there.
class AspectRatioFitter : public LayoutPart {
public:
    FIELDS(Component, ratio, least, shift)
    Measured<float> ratio = 0; // width divided by height; 0: that of its picture
    Measured<float> least = 0; // how small its picture may be shown; 1: never smaller than it is
    Measured<Vector2> shift;   // out of the middle, as far as it still covers its parent

    void Arrange(Axis axis) override;
};
