#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct InformationSceneStack : StackFor<class InformationSceneTask> {
    explicit InformationSceneStack(int openMessageId = 0) : _openMessageId(openMessageId) {}
    int _openMessageId; // opens at once, when it is among the newest
};

// The announcements.
class InformationSceneTask : public HomeSceneBaseTask {
public:
    using Stack = InformationSceneStack;
    InformationSceneTask() : HomeSceneBaseTask("InformationScene") {}
};

} // namespace Game
