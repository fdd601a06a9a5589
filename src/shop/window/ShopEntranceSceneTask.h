#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct ShopEntranceSceneStack : HomeSceneBaseStack {};

// The entrance of the shop.
class ShopEntranceSceneTask : public HomeSceneBaseTask {
public:
    ShopEntranceSceneTask() : HomeSceneBaseTask("ShopEntranceScene") {}
};

} // namespace Game
