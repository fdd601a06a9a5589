#pragma once
#include "app/scene/HomeSceneBaseTask.h"
#include "quest/story/ScenarioStack.h"

namespace Game {

struct TutorialAdvSceneStack : StackFor<class TutorialAdvSceneTask, ScenarioStack> {
    using StackFor::StackFor;
};

// The first stories of the tutorial.
class TutorialAdvSceneTask : public HomeSceneBaseTask {
public:
    using Stack = TutorialAdvSceneStack;
    TutorialAdvSceneTask() : HomeSceneBaseTask("TutorialAdvScene") {}

    void OnActive(Info info) override;

protected:
    void DelayReadyEnd() override {} // the view says when it is ready
};

} // namespace Game
