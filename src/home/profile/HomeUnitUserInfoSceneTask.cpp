/*
 * Fetches the player's data, then adds the small picture of the favorite unit to the assets. The
 * picture is skipped if there is no favorite or no master data for it, and the clearing must come
 * before the adding.
 */
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine HomeUnitUserInfoSceneTask::OnReadyServerRequest(Info) {
    co_await UserDataManager::Get()->RequestUserInfo(nullptr);
}

void HomeUnitUserInfoSceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    if (const auto favorite = UserDataManager::Get()->GetFavoriteCharacter())
        if (const auto* master = favorite->GetMasterCharacterData()) AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
