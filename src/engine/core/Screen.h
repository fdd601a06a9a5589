#pragma once
#include "engine/core/Geometry.h"

// The drawing area of the window, in pixels. Without a window it is what a test or a tool set last.
class Screen {
public:
    static Vector2 Size();
    static Rect SafeArea(); // what no notch covers; y upwards

    static void SetSize(Vector2 size);
    // How much of each edge is covered, in pixels. It stays when the size changes.
    static void SetNotch(float left, float top, float right, float bottom);
};
