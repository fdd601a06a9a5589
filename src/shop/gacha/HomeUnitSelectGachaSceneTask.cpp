/*
 * Fetches the offers before the gacha scene starts, then queues its music and one of two further
 * tunes, chosen by the tutorial number, and hands over to the base task.
 */
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "app/media/BgmManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine HomeUnitSelectGachaSceneTask::OnReadyServerRequest(Info) {
    co_await UserDataManager::Get()->RequestGachaList(nullptr);
}

void HomeUnitSelectGachaSceneTask::OnReadyServerRequestFinish(Info info) {
    // Clearing comes first, or it would drop the music added next.
    assetResourceManager->Clear();
    assetResourceManager->AddAsset("ID_BGM_GACHA", "/Archive/Sound/BGM/bgm_012/bgm_012.wav", "bgm");
    if (UserDataManager::Get()->userLoginData->tutorialNo != 0)
        BgmManager::Add("ID_BGM_TUTORIAL");
    else
        BgmManager::Add("ID_BGM_TOP");
    BgmManager::StartLoad();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
