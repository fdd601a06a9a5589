#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeUnitMenuSceneStack : StackFor<class HomeUnitMenuSceneTask> {
    enum class StartMode : int { NONE, TRAINING, SKILL_UP, EVOLUTION };

    explicit HomeUnitMenuSceneStack(StartMode startMode = StartMode::NONE, int64_t baseCharaId = 0)
        : _startMode(startMode), _baseCharaId(baseCharaId) {}
    StartMode _startMode;
    int64_t _baseCharaId; // the unit on which it opens that mode
};

// Training, skill up, evolution and sale of units, and the list of all.
class HomeUnitMenuSceneTask : public HomeSceneBaseTask {
public:
    using Stack = HomeUnitMenuSceneStack;
    HomeUnitMenuSceneTask() : HomeSceneBaseTask("HomeUnitMenuScene") {}

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
};

} // namespace Game
