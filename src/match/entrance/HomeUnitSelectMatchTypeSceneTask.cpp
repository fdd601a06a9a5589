#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "app/media/BgmManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void HomeUnitSelectMatchTypeSceneTask::OnReadyServerRequest(Info info) {
    const auto player = UserDataManager::Get();
    player->StartRoutine(GetReady(std::move(info)));
}

Routine HomeUnitSelectMatchTypeSceneTask::GetReady(Info info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestClassMatchList(nullptr);
    co_await player->RequestCupMatchList(nullptr);
    co_await player->RequestRewardMatchList(nullptr);
    OnReadyServerRequestFinish(std::move(info));
}

void HomeUnitSelectMatchTypeSceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    assetResourceManager->AddAsset(
        "QUEST_BANNER", "/Archive/Image/QuestBanner/SpriteAtlas_QuestBanner.spriteatlas", "atlas");
    BgmManager::Add("ID_BGM_MATCH");
    BgmManager::StartLoad();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
