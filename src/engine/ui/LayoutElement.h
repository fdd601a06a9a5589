#pragma once
#include "engine/ui/LayoutPart.h"

// What an object asks of the layout that it stands in. One with a flexible width or height takes its minimum and its
// share of what is left, whatever size it had; without one it keeps its size, but is never smaller than its minimum.
class LayoutElement final : public Component {
public:
    FIELDS(Component, minWidth, minHeight, flexibleWidth, flexibleHeight)
    Measured<float> minWidth = 0, minHeight = 0, flexibleWidth = 0, flexibleHeight = 0;

    float Minimum(LayoutPart::Axis axis) const { return axis == LayoutPart::across ? minWidth : minHeight; }
    float Flexible(LayoutPart::Axis axis) const { return axis == LayoutPart::across ? flexibleWidth : flexibleHeight; }
};
