#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct MatchEntranceSceneStack : HomeSceneBaseStack {};

// The entrance of a match.
class MatchEntranceSceneTask : public HomeSceneBaseTask {
public:
    MatchEntranceSceneTask() : HomeSceneBaseTask("MatchEntranceScene") {}
};

} // namespace Game
