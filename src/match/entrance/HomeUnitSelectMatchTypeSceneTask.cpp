/*
 * Requests the three match lists one after another, then registers the banner atlas and the music
 * that the scene uses in OnStart.
 */
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "app/media/BgmManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine HomeUnitSelectMatchTypeSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestClassMatchList(nullptr);
    co_await player->RequestCupMatchList(nullptr);
    co_await player->RequestRewardMatchList(nullptr);
}

void HomeUnitSelectMatchTypeSceneTask::OnReadyServerRequestFinish(Info info) {
    // Must come before AddAsset, or it would drop the atlas just registered.
    assetResourceManager->Clear();
    assetResourceManager->AddAsset(
        "QUEST_BANNER", "/Archive/Image/QuestBanner/SpriteAtlas_QuestBanner.spriteatlas", "atlas");
    BgmManager::Add("ID_BGM_MATCH");
    BgmManager::StartLoad();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
