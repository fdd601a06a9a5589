#pragma once
#include "engine/ui/LayoutPart.h"

// Puts the children that are shown into cells of one size, row after row from the upper left.
class GridLayout : public LayoutPart {
public:
    FIELDS(Component, cell, spacing, padding, columns, align)
    Measured<Vector2> cell = Vector2{100, 100}, spacing;
    Measured<Padding> padding;
    Measured<int> columns = 0;               // 0: as many as there is room for
    Measured<Vector2> align = Vector2{0, 1}; // where all of them stand when there is room left, like a pivot

    void Arrange(Axis axis) override;
    bool ArrangesChildren() const override { return true; }
    float ContentLength(Axis axis) const override;

private:
    size_t Columns(size_t count) const;
    float LengthOf(size_t cells, Axis axis) const;
};
