#pragma once
#include "engine/ui/LayoutPart.h"

// Makes its object as large as what it shows: the children of its layout, or its text or picture.
class ContentSizeFitter final : public LayoutPart {
public:
    FIELDS(Component, width, height, widest)
    Measured<bool> width = false, height = true;
    Measured<float> widest; // above 0: a text or picture gets no wider

    bool Fits(Axis axis) const { return IsActiveAndEnabled() && (axis == across ? width : height); }
    float FittingLength(Axis axis) const;
    void Arrange(Axis axis) override;
};
