#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitSelectMatchTypeSceneStack : HomeSceneBaseStack {};

// The kinds of matches.
class HomeUnitSelectMatchTypeSceneTask : public HomeSceneBaseTask {
public:
    HomeUnitSelectMatchTypeSceneTask() : HomeSceneBaseTask("HomeUnitSelectMatchTypeScene") {}
};

} // namespace Game
