#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct RankFinalResultSceneStack : HomeSceneBaseStack {};

// The ceremony at the end of a season.
class RankFinalResultSceneTask : public HomeSceneBaseTask {
public:
    RankFinalResultSceneTask() : HomeSceneBaseTask("RankFinalResultScene") {}
};

} // namespace Game
