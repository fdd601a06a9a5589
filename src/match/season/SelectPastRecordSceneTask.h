#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct SelectPastRecordSceneStack : HomeSceneBaseStack {};

// The results of past seasons.
class SelectPastRecordSceneTask : public HomeSceneBaseTask {
public:
    SelectPastRecordSceneTask() : HomeSceneBaseTask("SelectPastRecordScene") {}
};

} // namespace Game
