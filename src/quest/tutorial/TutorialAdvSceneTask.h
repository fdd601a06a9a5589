#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

#include <string>

namespace Game {

struct TutorialAdvSceneStack : HomeSceneBaseStack {
    std::string _startScenario; // empty: the one that the scene names
    bool _isGotoBattle = false; // a battle follows the story

    TutorialAdvSceneStack() = default;
    TutorialAdvSceneStack(std::string startScenario, bool isGotoBattle)
        : _startScenario(std::move(startScenario)), _isGotoBattle(isGotoBattle) {}
};

// The first stories of the tutorial.
class TutorialAdvSceneTask : public HomeSceneBaseTask {
public:
    TutorialAdvSceneTask() : HomeSceneBaseTask("TutorialAdvScene") {}
};

} // namespace Game
