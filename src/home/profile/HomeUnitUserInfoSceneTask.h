#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitUserInfoSceneStack : HomeSceneBaseStack {};

// The player's profile.
class HomeUnitUserInfoSceneTask : public HomeSceneBaseTask {
public:
    HomeUnitUserInfoSceneTask() : HomeSceneBaseTask("HomeUnitUserInfoScene") {}
};

} // namespace Game
