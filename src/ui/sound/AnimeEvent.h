#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"

namespace Game {

// Lets a clip play sounds: its call "Event" with the id of one goes to whoever wants to hear of it here, else to the
// one who hears of all.
class AnimeEvent : public Component {
public:
    MESSAGES(Component, Event)

    Action<std::string> onEvent;
    static inline PerRun<Action<std::string>> onDefault;

    void Event(std::string str) { onEvent ? onEvent(str) : (*onDefault)(str); }
};

} // namespace Game
