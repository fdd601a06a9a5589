#pragma once
#include "engine/core/Geometry.h"
#include "engine/scene/SceneObject.h"
#include "server/records/units/DeckData.h"

#include <map>
#include <string>

// Nothing that costs or changes something may lie under the finger that led to it: a second tap would pay, choose or
// give up something unread. This class looks at each press of a test, whatever the test is about, and fails it when
// that happens. CHANGES=build/changes.txt ./test PlayTest adds a line to that file for each change: what it was, by
// which button, where, and which one led there.
class Finger {
public:
    void LookAtDecks();                       // before a frame: a tap changes them at once
    void Look();                              // at the presses of a frame
    void Asks(const std::string& call);       // the server, for what was pressed last
    void HasChanged(const std::string& call); // the server has written something for it
    void Forget() { _last = _before = {}; }   // what follows comes from the test itself

private:
    struct Press {
        std::string button;
        uint32_t scene = 0;
        Vector2 place;
        Rect area; // of the button, in units of the canvas from its middle
    };
    static void Judge(const std::string& change, const Press& before, const Press& last);

    Press _last, _before;     // on two buttons, with none elsewhere between them
    Ref<SceneObject> _source; // of the last one: the button itself, or its list
    struct Asked {
        Press before, last;
        bool isHeld = true; // nobody can tap on before the answer
    };
    std::map<std::string, Asked> _asked;
    std::vector<std::pair<Shared<Game::DeckData>, Game::DeckData>> _decks; // and what was in them
    Vector2 _place;                                                        // of the last one, in the window
};
