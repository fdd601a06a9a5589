#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct MatchingWaitSceneStack : HomeSceneBaseStack {};

// The wait for an opponent.
class MatchingWaitSceneTask : public HomeSceneBaseTask {
public:
    MatchingWaitSceneTask() : HomeSceneBaseTask("MatchingWaitScene") {}
};

} // namespace Game
