#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "server/records/match/MatchType.h"
#include "server/records/units/DeckData.h"

namespace Game {

struct MatchEntranceSceneStack : StackFor<class MatchEntranceSceneTask> {
    MatchEntranceSceneStack() = default;
    explicit MatchEntranceSceneStack(MATCH_TYPE matchType, int matchId, int deliverId = 1)
        : _matchType(matchType), _matchId(matchId), _deliverId(deliverId) {}
    MATCH_TYPE _matchType = MATCH_TYPE::CUP_MATCH;
    int _matchId = 20000, _deliverId = 1; // a cup has the second one

    DECK_TYPE DeckType() const { // reward matches have no decks of their own
        return _matchType == MATCH_TYPE::CUP_MATCH ? DECK_TYPE::CUP_MATCH : DECK_TYPE::CLASS_MATCH;
    }
};

// The entrance of a match.
class MatchEntranceSceneTask : public HomeSceneBaseTask {
public:
    using Stack = MatchEntranceSceneStack;
    MatchEntranceSceneTask() : HomeSceneBaseTask("MatchEntranceScene") {}

    std::string clientCode; // what the server said when it was asked for the match

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;

private:
    Routine RequestMatch();
};

} // namespace Game
