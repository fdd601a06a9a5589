#pragma once
#include <string>

// A player who has to wait must see it. This class looks at all frames of a test, and fails it when the screen looks
// free for longer than half a second, and no button on it takes a tap.
class DeafScreen {
public:
    void Look();             // after each frame
    bool isExpected = false; // by a test that locks the screen itself

private:
    static std::string DeafButton(); // one of them, and what lies over it; empty when the player can tap something

    double _next = 0, _deafSince = -1; // seconds of the game
};
