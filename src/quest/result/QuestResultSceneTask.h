#pragma once
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

// What a battle has brought.
class QuestResultSceneTask : public HomeSceneBaseTask {
public:
    QuestResultSceneTask() : HomeSceneBaseTask("QuestResultScene") {}
};

} // namespace Game
