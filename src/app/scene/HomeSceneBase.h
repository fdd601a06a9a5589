#pragma once
#include "app/scene/HomeSceneBaseTask.h"
#include "app/scene/SceneBase.h"

namespace Game {

// The view of a screen outside the battle.
class HomeSceneBase : public SceneBase {
public:
    static Ref<HomeSceneBase> scene() { return As<HomeSceneBase>(*SceneBase::scene); }

    Ref<HomeSceneBaseTask> task;
};

} // namespace Game
