#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "match/records/MatchType.h"

namespace Game {

struct RankFinalResultSceneStack : HomeSceneBaseStack {
    RankFinalResultSceneStack(MATCH_TYPE matchType, int matchId) : _matchType(matchType), _matchId(matchId) {}
    MATCH_TYPE _matchType;
    int _matchId;
};

// The ceremony at the end of a season.
class RankFinalResultSceneTask : public HomeSceneBaseTask {
public:
    RankFinalResultSceneTask() : HomeSceneBaseTask("RankFinalResultScene") {}
};

} // namespace Game
