#pragma once
#include "engine/draw/View.h"

// Shows of its object and all below it only what lies inside the object's rectangle. On a turned one, the upright box
// around it counts.
class Mask : public ViewChange {
public:
    void Apply(View& view) const override { view.clip = view.clip.And(view.Around()); }
};
