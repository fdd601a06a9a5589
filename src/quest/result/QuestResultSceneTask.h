#pragma once
#include "app/scene/HomeSceneBaseTask.h"
#include "server/battle/GameSocketResults.h"

namespace Game {

// What a battle has brought. It is handed the battle's GameSocket::BattleResultData.
class QuestResultSceneTask : public HomeSceneBaseTask {
public:
    QuestResultSceneTask() : HomeSceneBaseTask("QuestResultScene") {}

    Shared<GameSocket::BattleResultData> battleResult; // null when the screen was opened without one

    void OnReady(Info info) override;
    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
    void DelayReadyEnd() override {} // the view says when it is ready

private:
    void AddAssetBgImage(int imageId);
};

} // namespace Game
