#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct QuestModeSelectSceneStack : StackFor<class QuestModeSelectSceneTask> {};

// The kinds of quests.
class QuestModeSelectSceneTask : public HomeSceneBaseTask {
public:
    QuestModeSelectSceneTask() : HomeSceneBaseTask("QuestModeSelectScene") {}
};

} // namespace Game
