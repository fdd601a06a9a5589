#pragma once
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

// The hub of all screens outside the battle.
class HomeTopSceneTask : public HomeSceneBaseTask {
public:
    HomeTopSceneTask() : HomeSceneBaseTask("HomeTopScene") {}
    void OnReadyServerRequest(Info info) override;
};

} // namespace Game
