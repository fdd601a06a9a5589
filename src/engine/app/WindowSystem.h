#pragma once
#include "engine/core/Geometry.h"

#include <SDL_rect.h>

// The desktop's, for as long as there is a window.
class WindowSystem {
public:
    WindowSystem(); // a FatalError where there is none
    ~WindowSystem();
    WindowSystem(const WindowSystem&) = delete;

    SDL_Rect PlaceFor(Vector2 size) const; // of a new window
};
