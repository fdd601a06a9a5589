#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct HomeDeckSettingSceneStack : HomeSceneBaseStack {};

// The decks.
class HomeDeckSettingSceneTask : public HomeSceneBaseTask {
public:
    HomeDeckSettingSceneTask() : HomeSceneBaseTask("HomeDeckSettingScene") {}
};

} // namespace Game
