#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitSelectGachaSceneStack : StackFor<class HomeUnitSelectGachaSceneTask> {
    explicit HomeUnitSelectGachaSceneStack(int startGachaId = 0) : _startGachaId(startGachaId) {}
    int _startGachaId; // the offer that is shown first; 0, or one that has gone: the first in the list
};

// The summoning of new units.
class HomeUnitSelectGachaSceneTask : public HomeSceneBaseTask {
public:
    using Stack = HomeUnitSelectGachaSceneStack;
    HomeUnitSelectGachaSceneTask() : HomeSceneBaseTask("HomeUnitSelectGachaScene") {}

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
};

} // namespace Game
