#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "server/records/match/MatchType.h"

namespace Game {

struct HomeUnitSelectMatchTypeSceneStack : StackFor<class HomeUnitSelectMatchTypeSceneTask> {
    explicit HomeUnitSelectMatchTypeSceneStack(MATCH_TYPE openMatchType = MATCH_TYPE::NONE)
        : _openMatchType(openMatchType) {}
    MATCH_TYPE _openMatchType; // the cups or the reward matches are listed, or the types themselves
};

// The kinds of matches.
class HomeUnitSelectMatchTypeSceneTask : public HomeSceneBaseTask {
public:
    using Stack = HomeUnitSelectMatchTypeSceneStack;
    HomeUnitSelectMatchTypeSceneTask() : HomeSceneBaseTask("HomeUnitSelectMatchTypeScene") {}

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
};

} // namespace Game
