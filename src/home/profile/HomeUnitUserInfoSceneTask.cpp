#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void HomeUnitUserInfoSceneTask::OnReadyServerRequest(Info info) {
    RequestAll(std::move(info), {&UserDataManager::RequestUserInfo});
}

void HomeUnitUserInfoSceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    if (const auto favorite = UserDataManager::Get()->GetFavoriteCharacter())
        if (const auto* master = favorite->GetMasterCharacterData()) AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
