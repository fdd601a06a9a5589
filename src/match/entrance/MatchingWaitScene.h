#pragma once
#include "app/scene/HomeSceneBase.h"
#include "match/entrance/MatchingWaitSceneTask.h"
#include "server/api/ServerApiData.h"

class Text;

namespace Game {
class BattleSceneTask;
class GameSocket;
class HomePlayerInfoHeader;
class HorizontalGauge;
class PushZoomButton;

// Asks for an opponent and hands over to the battle, which loads behind this screen. The computer plays when there is
// nobody else, and when the player tries again after nobody has come.
class MatchingWaitScene : public HomeSceneBase {
public:
    using MatchingWaitSceneData = Game::MatchingWaitSceneData;
    FIELDS(HomeSceneBase, _playerInfoHeader, _buttonReturn, _titleText, _counterArea, _countText, _loadingGaugeArea,
        _ownNameText, _enemyNameText, _loadingGauge, _loadingText)

    static Ref<MatchingWaitScene> scene() { return As<MatchingWaitScene>(HomeSceneBase::scene()); } // none for others

    // ---- the battle tells how far it is
    void MatchingStart(Shared<GameSocket> socket);                            // it looks for the opponent
    void LoadStart(const std::string& ownName, const std::string& enemyName); // there is one
    void Progress(int cnt, int size);
    void DisconnectedDialog(Action<> end);
    bool matchingFlag = false; // it is ready for whatever opponent comes
    bool cancelFlag = false;   // the player has left

    void OnStart() override;
    void OnOpening() override;

private:
    void StartMatching();
    Routine MatchingRoutine();
    Routine RequestMatching(ServerApiCallback answered);
    Routine RequestCpuStart(ServerApiCallback answered);
    const BaseMatchingData& Matching() const;
    Routine CountDownRoutine();
    void StopMatching();
    void MatchingConnect();
    void MatchingCpu();
    void OpenRetryDialog();
    void OpenErrorDialog(const std::string& clientCode);
    void SetCanLeave(bool canLeave);
    void OnPressBackScene();
    void EndMatching();

    Ref<HomePlayerInfoHeader> _playerInfoHeader;
    Ref<PushZoomButton> _buttonReturn;
    Ref<Text> _titleText, _countText, _ownNameText, _enemyNameText, _loadingText;
    Ref<SceneObject> _counterArea, _loadingGaugeArea; // its ring of lights goes out as the seconds pass
    Ref<HorizontalGauge> _loadingGauge;
    Shared<MatchingWaitSceneStack> sceneStackData;
    Shared<GameSocket> gameSocket;
    Routine _matchingRoutine, _countDownRoutine;
};

} // namespace Game
