#pragma once
#include "app/scene/HomeSceneBaseTask.h"
#include "quest/story/ScenarioStack.h"

namespace Game {

struct AdvSceneStack : StackFor<class AdvSceneTask, ScenarioStack> {
    using StackFor::StackFor;
};

// A story between battles.
class AdvSceneTask : public HomeSceneBaseTask {
public:
    using Stack = AdvSceneStack;
    AdvSceneTask() : HomeSceneBaseTask("AdvScene") {}

    void OnActive(Info info) override;

protected:
    void DelayReadyEnd() override {} // the view says when it is ready
};

} // namespace Game
