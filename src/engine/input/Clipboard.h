#pragma once
#include <string>

// What was copied last, here or in another program. Without a window it stays inside the game.
class Clipboard {
public:
    static std::string Text();
    static void SetText(std::string text);
};
