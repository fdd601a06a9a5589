#pragma once
#include "engine/core/PerRun.h"
#include "framework/task/TaskNode.h"

namespace Game {

// What the application is busy with while it shows a screen outside the battle.
class HomeSceneBaseTask : public Kesh::TaskNode {
public:
    void SetReturnToTitle() { _isReturnToTitle = true; }

protected:
    static inline PerRun<bool> _isReturnToTitle; // a screen that is getting ready skips its remaining requests
};

} // namespace Game
