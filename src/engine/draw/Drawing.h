#pragma once
#include "engine/draw/Graphic.h"

// What the frame shows: from the objects to the quads.
class Drawing {
public:
    // All that the cameras see now, in the size of the window. The same list again as long as nothing changed.
    static const QuadList& Build();
    static Picture Shot(); // the frame as a picture, with or without a window

    // The front-most graphic that takes touches, at a point of the window, y upwards.
    static Ref<Graphic> GraphicAt(Vector2 screenPoint);
};
