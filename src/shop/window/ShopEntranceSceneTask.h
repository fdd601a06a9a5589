#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct ShopEntranceSceneStack : StackFor<class ShopEntranceSceneTask> {
    explicit ShopEntranceSceneStack(int nStartType = 0) : _nStartType(nStartType) {}
    int _nStartType; // opens at once: 1 the stones, 2 the items
};

// The entrance of the shop.
class ShopEntranceSceneTask : public HomeSceneBaseTask {
public:
    using Stack = ShopEntranceSceneStack;
    ShopEntranceSceneTask() : HomeSceneBaseTask("ShopEntranceScene") {}
};

} // namespace Game
