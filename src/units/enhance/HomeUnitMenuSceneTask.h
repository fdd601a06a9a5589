#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitMenuSceneStack : HomeSceneBaseStack {};

// Training, skill up, evolution and sale of units.
class HomeUnitMenuSceneTask : public HomeSceneBaseTask {
public:
    HomeUnitMenuSceneTask() : HomeSceneBaseTask("HomeUnitMenuScene") {}
};

} // namespace Game
