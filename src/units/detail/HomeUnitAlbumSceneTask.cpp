/*
 * Waits for the album list, then replaces the held assets with small pictures of the master units
 * whose albumId is above 0, met or not.
 */
#include "units/detail/HomeUnitAlbumSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine HomeUnitAlbumSceneTask::OnReadyServerRequest(Info) {
    co_await UserDataManager::Get()->RequestAlbumListData(nullptr);
}

void HomeUnitAlbumSceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    for (auto& unit : MasterDataManager::Get()->masterCharacterListData->cardList)
        if (unit.albumId > 0) AddAssetUnitImage(unit.imageId, CHARA_SIZE::S);
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
