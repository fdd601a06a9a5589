/*
 * Declares the task for the profile screen, which asks the server for the player's data and
 * prepares the favorite's picture. Its stack entry adds no data of its own.
 */
#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitUserInfoSceneStack : StackFor<class HomeUnitUserInfoSceneTask> {};

// The player's profile.
class HomeUnitUserInfoSceneTask : public HomeSceneBaseTask {
public:
    using Stack = HomeUnitUserInfoSceneStack;
    HomeUnitUserInfoSceneTask() : HomeSceneBaseTask("HomeUnitUserInfoScene") {}

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
};

} // namespace Game
