#pragma once
#include "app/scene/HomeSceneBaseStack.h"

#include <string>

namespace Game {

// What a screen is opened with that plays a story.
struct ScenarioStack : HomeSceneBaseStack {
    std::string _startScenario; // empty: the one that the scene names
    bool _isGotoBattle = false; // a battle follows the story

    ScenarioStack() = default;
    ScenarioStack(std::string startScenario, bool isGotoBattle)
        : _startScenario(std::move(startScenario)), _isGotoBattle(isGotoBattle) {}
};

} // namespace Game
