#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void HomeUnitUserInfoSceneTask::OnReadyServerRequest(Info info) {
    UserDataManager::Get()->StartRoutine(GetReady(std::move(info)));
}

Routine HomeUnitUserInfoSceneTask::GetReady(Info info) {
    if (!*_isReturnToTitle) co_await UserDataManager::Get()->RequestUserInfo(nullptr);
    OnReadyServerRequestFinish(std::move(info));
}

void HomeUnitUserInfoSceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    if (const auto favorite = UserDataManager::Get()->GetFavoriteCharacter())
        if (const auto* master = favorite->GetMasterCharacterData()) AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
