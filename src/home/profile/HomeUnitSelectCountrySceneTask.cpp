#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "app/media/BgmManager.h"
#include "home/records/CountryConst.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void HomeUnitSelectCountrySceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    for (size_t region = 1; region <= CountryConst::QUEEN_NAME_TBL.size(); ++region)
        assetResourceManager->AddAsset(
            Format("ID_VOICE_COUNTRY_{0}", region), Format("/Archive/Sound/VOICE/country_{0}.wav", region), "voice");
    if (UserDataManager::Get()->userLoginData->tutorialNo != 0) {
        BgmManager::Add("ID_BGM_TUTORIAL", "/Archive/Sound/BGM/bgm_011/", "bgm_011.wav");
        BgmManager::StartLoad();
    }
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
