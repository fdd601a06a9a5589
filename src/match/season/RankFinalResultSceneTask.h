#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "match/season/FinalRanking.h"
#include "server/records/match/MatchType.h"
#include "server/save/SeenNews.h"

namespace Game {

struct RankFinalResultSceneStack : HomeSceneBaseStack {
    RankFinalResultSceneStack() = default;
    RankFinalResultSceneStack(MATCH_TYPE matchType, int matchId) : _matchType(matchType), _matchId(matchId) {}
    MATCH_TYPE _matchType = MATCH_TYPE::CLASS_MATCH;
    int _matchId = 9000;
    bool Reopen() const override { return false; } // nobody comes back to it
    SeenNews::Kind Kind() const {
        return _matchType == MATCH_TYPE::CUP_MATCH ? &UserLocalSetting::cupMatchResultId
                                                   : &UserLocalSetting::rankMatchResultId;
    }
};

// The ceremony at the end of a season or a cup.
class RankFinalResultSceneTask : public HomeSceneBaseTask {
public:
    using Stack = RankFinalResultSceneStack;
    RankFinalResultSceneTask() : HomeSceneBaseTask("RankFinalResultScene") {}

    FinalRanking ranking; // what the ceremony tells

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
};

} // namespace Game
