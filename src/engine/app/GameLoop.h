#pragma once
#include "engine/input/RawInput.h"

class Window;

// The running game, with or without a window.
class GameLoop {
public:
    // The folder of built-in resources, and the first scene by its name.
    static void Start(const std::string& resources, const std::string& firstScene);
    // Everything that happens in a frame but its drawing, in an order that never changes.
    static void Advance(float seconds, std::vector<RawInput> input = {});
    static void Frame(float seconds, std::vector<RawInput> input = {}, Window* window = nullptr); // with it
    // Sixty frames a second until Device::Quit. While the application is paused there are none, as on a phone.
    static void Run(Window& window);
    static void End(); // closes all scenes; the statics of the run begin anew
};
