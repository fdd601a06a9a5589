/*
 * Declares the task that leads to the country screen and adds that screen's assets once the server
 * requests are done. Its stack entry carries no data of its own.
 */
#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitSelectCountrySceneStack : StackFor<class HomeUnitSelectCountrySceneTask> {};

// The choice of another country.
class HomeUnitSelectCountrySceneTask : public HomeSceneBaseTask {
public:
    using Stack = HomeUnitSelectCountrySceneStack;
    HomeUnitSelectCountrySceneTask() : HomeSceneBaseTask("HomeUnitSelectCountryScene") {}

    void OnReadyServerRequestFinish(Info info) override;
};

} // namespace Game
