#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitAlbumSceneStack : HomeSceneBaseStack {};

// All units that the player has met.
class HomeUnitAlbumSceneTask : public HomeSceneBaseTask {
public:
    HomeUnitAlbumSceneTask() : HomeSceneBaseTask("HomeUnitAlbumScene") {}
};

} // namespace Game
