#pragma once
#include "engine/input/RawInput.h"

#include <cstdint>
#include <memory>

// The game's window on the desktop. Tests and tools do without one.
class Window {
public:
    // With `forGl` it is left to the GL back end to draw on. A FatalError when the desktop gives no window.
    Window(const std::string& title, Vector2 size, bool forGl = false);
    ~Window();

    // What happened since the last call. Screen::Size() follows the window here.
    std::vector<RawInput> Poll();
    // Shows a finished frame: rows from the top, blue in the lowest byte. It may differ from the window in size while
    // a player drags the window's corner.
    void Show(const uint32_t* pixels, int width, int height);

    void* Handle() const; // the SDL_Window

private:
    struct State;
    std::unique_ptr<State> _state;
};
