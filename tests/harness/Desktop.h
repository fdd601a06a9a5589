#pragma once
#include "engine/app/Window.h"

#include <cstdio>

// A desktop that nobody sees, with the game's window on it, and a hand at its mouse and keyboard.
class Desktop {
public:
    Desktop();
    ~Desktop();

    // Commands for the hand.
    std::string Click(Vector2 screenPoint) const;
    static std::string Type(const std::string& text); // in the place of what stands there
    static void Do(const std::string& command);       // returns when it is done

    static void Compose(const std::string& text); // as an input method does, which underlines it

    std::unique_ptr<Window> window;

private:
    std::string ReadLine();
    FILE* _server;
    int _process = 0;
};
