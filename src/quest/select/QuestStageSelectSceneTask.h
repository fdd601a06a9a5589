#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "quest/records/QuestSendData.h"

namespace Game {

// It stays on the stack for the whole run of a quest.
struct QuestStageSelectSceneStack : HomeSceneBaseStack {
    Shared<QuestSendData> _questSendData = std::make_shared<QuestSendData>();
};

// The choice of a quest.
class QuestStageSelectSceneTask : public HomeSceneBaseTask {
public:
    QuestStageSelectSceneTask() : HomeSceneBaseTask("QuestStageSelectScene") {}
};

} // namespace Game
