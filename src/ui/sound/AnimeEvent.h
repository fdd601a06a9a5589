#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"

namespace Game {

// Lets a clip play sounds. The clip calls "Event" with the id of a sound, and this hands it to `onEvent`, or to
// `onDefault` where nobody has set that one.
class AnimeEvent : public Component {
public:
    MESSAGES(Component, Event)

    Action<std::string> onEvent;
    static inline PerRun<Action<std::string>> onDefault;

    void Event(std::string str) { onEvent ? onEvent(str) : (*onDefault)(str); }
};

} // namespace Game
