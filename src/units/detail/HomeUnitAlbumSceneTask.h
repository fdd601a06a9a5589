#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitAlbumSceneStack : StackFor<class HomeUnitAlbumSceneTask> {};

// All units that there are, and which of them the player has met.
class HomeUnitAlbumSceneTask : public HomeSceneBaseTask {
public:
    using Stack = HomeUnitAlbumSceneStack;
    HomeUnitAlbumSceneTask() : HomeSceneBaseTask("HomeUnitAlbumScene") {}

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
};

} // namespace Game
