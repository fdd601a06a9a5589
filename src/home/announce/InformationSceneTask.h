#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct InformationSceneStack : HomeSceneBaseStack {};

// The announcements.
class InformationSceneTask : public HomeSceneBaseTask {
public:
    InformationSceneTask() : HomeSceneBaseTask("InformationScene") {}
};

} // namespace Game
