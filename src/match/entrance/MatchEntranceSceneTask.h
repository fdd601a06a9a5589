#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "match/records/MatchType.h"

namespace Game {

struct MatchEntranceSceneStack : HomeSceneBaseStack {
    MatchEntranceSceneStack() = default;
    explicit MatchEntranceSceneStack(MATCH_TYPE matchType, int matchId, int deliverId = 1)
        : _matchType(matchType), _matchId(matchId), _deliverId(deliverId) {}
    MATCH_TYPE _matchType = MATCH_TYPE::CUP_MATCH;
    int _matchId = 20000, _deliverId = 1; // a cup has the second one
};

// The entrance of a match.
class MatchEntranceSceneTask : public HomeSceneBaseTask {
public:
    MatchEntranceSceneTask() : HomeSceneBaseTask("MatchEntranceScene") {}
};

} // namespace Game
