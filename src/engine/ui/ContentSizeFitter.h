#pragma once
#include "engine/ui/LayoutPart.h"

// Makes its object as large as what it shows: the children of its layout, or its text or picture.
class ContentSizeFitter final : public LayoutPart {
public:
    FIELDS(Component, width, height)
    Measured<bool> width = false, height = true;

    bool Fits(Axis axis) const { return IsActiveAndEnabled() && (axis == across ? width : height); }
    float FittingLength(Axis axis) const;
    void Arrange(Axis axis) override;
};
