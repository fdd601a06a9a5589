#pragma once
#include "engine/draw/Quads.h"
#include "engine/scene/Component.h"

// How an object is seen: what its parents, and the components on them, have made of it.
struct View {
    Matrix toFrame;  // its own units, y upwards, to pixels of the frame, y downwards
    float scale = 1; // pixels for one unit, as long as nothing is scaled
    bool hasRect = false;
    Rect rectangle;         // in its own units, counted from its pivot
    float besideColumn = 0; // how much wider it is than the column
    Box clip;
    int frameEnd = 0; // the lower edge of all
    float alpha = 1;
    uint32_t layers = ~0u;
    bool takesTouches = true;

    Box Around() const; // the upright box of the frame that holds the rectangle
};

// A component that changes how its object and all below it are seen.
class ViewChange : public Component {
public:
    virtual void Apply(View& view) const = 0;
    void OnCreated() override;
};
