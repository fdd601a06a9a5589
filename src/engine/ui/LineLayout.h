#pragma once
#include "engine/ui/LayoutPart.h"

// Puts the children that are shown one after the other, in their order.
class LineLayout : public LayoutPart {
public:
    FIELDS(Component, padding, spacing, align)
    Measured<Padding> padding;
    Measured<float> spacing = 0;
    Measured<Vector2> align = Vector2{0, 1}; // where they stand when there is room left, like a pivot

    void Arrange(Axis axis) override;
    bool ArrangesChildren() const override { return true; }
    float ContentLength(Axis axis) const override;

protected:
    explicit LineLayout(Axis along) : _along(along) {}

private:
    Axis _along;
};

class VerticalLayout : public LineLayout { // from the top down
public:
    VerticalLayout() : LineLayout(upright) {}
};

class HorizontalLayout : public LineLayout { // from left to right
public:
    HorizontalLayout() : LineLayout(across) {}
};
