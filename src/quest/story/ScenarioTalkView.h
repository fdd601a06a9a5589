#pragma once
#include "engine/story/StoryPlayer.h"

namespace Game {

// Plays one story of the downloads where it stands, and goes at its end.
class ScenarioTalkView : public Component {
public:
    FIELDS(Component, engine, scenarioFileName, startScenario)

    Ref<StoryPlayer> engine;
    std::string scenarioFileName;        // the book; without one the player tells what it has
    std::string startScenario = "Start"; // its label
    Action<> onStart, onEnd;             // all of it is loaded; it is over

    void OnBegin() override { StartRoutine(CoTalk()); }

private:
    Routine CoTalk();
};

} // namespace Game
