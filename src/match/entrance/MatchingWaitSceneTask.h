#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "framework/fade/JobFadeInOut.h"
#include "server/records/match/BaseMatchingData.h"

namespace Game {
class MatchingWaitScene;

struct MatchingWaitSceneStack : StackFor<class MatchingWaitSceneTask> {
    MatchingWaitSceneStack() = default;
    MatchingWaitSceneStack(MATCH_TYPE matchType, int matchId, int deliverId)
        : _matchType(matchType), _matchId(matchId), _deliverId(deliverId) {}
    MATCH_TYPE _matchType = MATCH_TYPE::CLASS_MATCH;
    int _matchId = 1, _deliverId = 1;
};

// What a match between two players is handed: where it is fought, and who waits for it.
struct MatchingWaitSceneData {
    Ref<MatchingWaitScene> scene;
    BaseMatchingData data;
    MATCH_TYPE matchType = MATCH_TYPE::CLASS_MATCH;
};

// The wait for an opponent. It leads into the battle through the dark.
class MatchingWaitSceneTask : public HomeSceneBaseTask {
public:
    using Stack = MatchingWaitSceneStack;
    MatchingWaitSceneTask() : HomeSceneBaseTask("MatchingWaitScene") {}

    void OnSwitched(Info info) override;
    void OnClosing(Info info) override;

private:
    void OnDark();
    Ref<MatchingWaitScene> waiting;
    Shared<Kesh::Job> fade; // the running one
};

} // namespace Game
