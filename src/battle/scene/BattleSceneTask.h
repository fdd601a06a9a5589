#pragma once
#include "app/scene/SceneBaseTask.h"

namespace Game {

// A battle, played as Root::battle_mode says.
class BattleSceneTask : public SceneBaseTask {
public:
    BattleSceneTask() : SceneBaseTask("BattleScene") {}
};

} // namespace Game
