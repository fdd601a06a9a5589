#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct QuestSupporterSelectSceneStack : StackFor<class QuestSupporterSelectSceneTask> {};

// The choice of a supporter, with whom the quest starts.
class QuestSupporterSelectSceneTask : public HomeSceneBaseTask {
public:
    using Stack = QuestSupporterSelectSceneStack;
    QuestSupporterSelectSceneTask() : HomeSceneBaseTask("QuestSupporterSelectScene") {}

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
    void AddSupporterImages(); // of all units that can be lent
};

} // namespace Game
