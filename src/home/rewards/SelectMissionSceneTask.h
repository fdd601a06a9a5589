#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct SelectMissionSceneStack : StackFor<class SelectMissionSceneTask> {
    explicit SelectMissionSceneStack(int nStartType = 1) : _nStartType(nStartType) {}
    int _nStartType; // the tab that opens
};

// The missions and achievements.
class SelectMissionSceneTask : public HomeSceneBaseTask {
public:
    using Stack = SelectMissionSceneStack;
    SelectMissionSceneTask() : HomeSceneBaseTask("SelectMissionScene") {}
    void DelayReadyEnd() override {} // the view says when it is ready
};

} // namespace Game
