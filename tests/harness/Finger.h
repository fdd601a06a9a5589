#pragma once
#include "engine/core/Geometry.h"

#include <map>
#include <string>

// Nothing that costs something may lie under the finger that led to it: who taps on there would pay without having read
// anything. This one looks at each press of a test, whatever the test is about, and fails it when that happens.
// COSTS=build/costs.txt ./test PlayTest adds a line to that file for all that was paid: for what, by which button,
// where, and which one led there.
class Finger {
public:
    void Look();                                                            // at the presses of a frame
    void Asks(const std::string& call) { _asked[call] = {_before, _last}; } // the server, for what was pressed last
    void HasPaid(const std::string& call);                                  // the server has taken something for it
    void Forget() { _last = _before = {}; }                                 // what follows comes from the test itself

private:
    struct Press {
        std::string button;
        uint32_t scene = 0;
        Vector2 place;
        Rect area; // of the button, in units of the canvas from its middle
    };
    Press _last, _before; // on two buttons, with none elsewhere between them
    std::map<std::string, std::pair<Press, Press>> _asked;
    Vector2 _place; // of the last one, in the window
};
