/*
 * Fetches the player's units, decks and albums one after another before the scene opens, then
 * starts loading its music and requests the small picture of each unit owned.
 */
#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "app/media/BgmManager.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine HomeUnitMenuSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestDeckListData(nullptr);
    co_await player->RequestAlbumListData(nullptr);
}

void HomeUnitMenuSceneTask::OnReadyServerRequestFinish(Info info) {
    BgmManager::Add("ID_BGM_COMMON1");
    BgmManager::StartLoad();
    assetResourceManager->Clear();
    for (auto& unit : UserDataManager::Get()->GetUserCharacterList()) // so that each list opens at once
        if (const auto* master = unit->GetMasterCharacterData()) AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
    // The base class comes last and takes the info over by move, so nothing below may read it.
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
