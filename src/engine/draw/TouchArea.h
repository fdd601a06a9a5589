#pragma once
#include "engine/draw/Graphic.h"

// Takes the touches on its whole rectangle and shows nothing.
class TouchArea : public Graphic {
public:
    void Draw(Painter&) override {}
};
