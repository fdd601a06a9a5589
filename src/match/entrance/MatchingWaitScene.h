#pragma once
#include "app/scene/HomeSceneBase.h"
#include "match/entrance/MatchingWaitSceneTask.h"
#include "server/api/ServerApiData.h"

class Text;

namespace Game {
class BattleSceneTask;
class GameSocket;
class PushZoomButton;

// Asks for an opponent and hands over to the battle, which loads behind this screen. Nobody waits twice: the second
// time the computer plays.
class MatchingWaitScene : public HomeSceneBase {
public:
    using MatchingWaitSceneData = Game::MatchingWaitSceneData;
    FIELDS(HomeSceneBase, _buttonReturn, _titleText, _countText)

    static Ref<MatchingWaitScene> scene() { return As<MatchingWaitScene>(HomeSceneBase::scene()); } // none for others

    // ---- the battle tells how far it is
    void MatchingStart(Shared<GameSocket> socket); // it looks for the opponent
    void LoadStart();                              // there is one
    void Progress(int cnt, int size);
    void DisconnectedDialog(Action<> end);
    bool cancelFlag = false; // the player has left

    void OnBegin() override;

private:
    Routine MatchingRoutine();
    Routine RequestMatching(ServerApiCallback answered);
    Routine RequestCpuStart(ServerApiCallback answered);
    const BaseMatchingData& Matching() const;
    Routine WaitForOpponent();
    void MatchingConnect();
    void MatchingCpu();
    void OnPressBackScene();

    Ref<PushZoomButton> _buttonReturn;
    Ref<Text> _titleText, _countText;
    Shared<MatchingWaitSceneStack> sceneStackData;
    Shared<GameSocket> gameSocket;
    bool matchingFlag = false; // the battle's task is ready for whatever opponent comes
    bool isFound = false;
};

} // namespace Game
