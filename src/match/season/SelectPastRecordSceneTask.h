#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct SelectPastRecordSceneStack : HomeSceneBaseStack {
    SelectPastRecordSceneStack() = default;
    explicit SelectPastRecordSceneStack(int nStartType) : _nStartType(nStartType) {}
    int _nStartType = 1;                           // 1: seasons, 2: cups
    bool Reopen() const override { return false; } // nobody comes back to it
};

// How the player did in past seasons and cups.
class SelectPastRecordSceneTask : public HomeSceneBaseTask {
public:
    using Stack = SelectPastRecordSceneStack;
    SelectPastRecordSceneTask() : HomeSceneBaseTask("SelectPastRecordScene") {}

    Routine OnReadyServerRequest(Info info) override;
};

} // namespace Game
