#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitSelectGachaSceneStack : HomeSceneBaseStack {};

// The summoning of new units.
class HomeUnitSelectGachaSceneTask : public HomeSceneBaseTask {
public:
    HomeUnitSelectGachaSceneTask() : HomeSceneBaseTask("HomeUnitSelectGachaScene") {}
};

} // namespace Game
