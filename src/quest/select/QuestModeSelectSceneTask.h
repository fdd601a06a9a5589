/*
 * Ties the quest mode screen to its scene name and to a stack that carries no data of its own.
 */
#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

// Naming the class here also declares it, since the task is defined only below.
struct QuestModeSelectSceneStack : StackFor<class QuestModeSelectSceneTask> {};

// The kinds of quests.
class QuestModeSelectSceneTask : public HomeSceneBaseTask {
public:
    using Stack = QuestModeSelectSceneStack;
    QuestModeSelectSceneTask() : HomeSceneBaseTask("QuestModeSelectScene") {}
};

} // namespace Game
