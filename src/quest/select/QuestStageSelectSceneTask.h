#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct QuestStageSelectSceneStack : HomeSceneBaseStack {};

// The choice of a quest.
class QuestStageSelectSceneTask : public HomeSceneBaseTask {
public:
    QuestStageSelectSceneTask() : HomeSceneBaseTask("QuestStageSelectScene") {}
};

} // namespace Game
