#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

#include <string>

namespace Game {

struct AdvSceneStack : HomeSceneBaseStack {
    std::string _startScenario; // empty: the one that the scene names
    bool _isGotoBattle = false; // a battle follows the story

    AdvSceneStack() = default;
    AdvSceneStack(std::string startScenario, bool isGotoBattle)
        : _startScenario(std::move(startScenario)), _isGotoBattle(isGotoBattle) {}
};

// A story between battles.
class AdvSceneTask : public HomeSceneBaseTask {
public:
    AdvSceneTask() : HomeSceneBaseTask("AdvScene") {}
};

} // namespace Game
