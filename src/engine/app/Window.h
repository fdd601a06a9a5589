#pragma once
#include "engine/draw/Quads.h"
#include "engine/input/RawInput.h"

#include <memory>
#include <string_view>

enum class DrawWith { automatic, cpu, gl }; // automatic: the graphics card where there is one
bool ReadSetting(std::string_view text, DrawWith& value);

// The game's window on the desktop. Tests and tools do without one.
class Window {
public:
    // A FatalError when the desktop gives no window, or no OpenGL that was asked for.
    Window(const std::string& title, Vector2 wanted, DrawWith drawWith = DrawWith::automatic);
    ~Window();

    // What happened since the last call. Screen::Size() follows the window here.
    std::vector<RawInput> Poll();
    void Show(const QuadList& list, bool isNew = true); // an old one only where the desktop has lost it

private:
    struct State;
    std::unique_ptr<State> _state;
};
