#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct SelectMissionSceneStack : HomeSceneBaseStack {};

// The missions.
class SelectMissionSceneTask : public HomeSceneBaseTask {
public:
    SelectMissionSceneTask() : HomeSceneBaseTask("SelectMissionScene") {}
};

} // namespace Game
