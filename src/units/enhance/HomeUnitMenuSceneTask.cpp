#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "app/media/BgmManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void HomeUnitMenuSceneTask::OnReadyServerRequest(Info info) {
    RequestAll(std::move(info), {&UserDataManager::RequestUserCharacterListData, &UserDataManager::RequestDeckListData,
                                    &UserDataManager::RequestAlbumListData});
}

void HomeUnitMenuSceneTask::OnReadyServerRequestFinish(Info info) {
    BgmManager::Add("ID_BGM_COMMON1", "/Archive/Sound/BGM/bgm_010/", "bgm_010.wav");
    BgmManager::StartLoad();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
