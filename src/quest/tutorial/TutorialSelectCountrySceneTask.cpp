#include "quest/tutorial/TutorialSelectCountrySceneTask.h"
#include "app/media/BgmManager.h"
#include "home/widgets/CountryPages.h"
#include "quest/records/TutorialNo.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void TutorialSelectCountrySceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    CountryPages::AddVoices(*assetResourceManager);
    if (UserDataManager::Get()->userLoginData->tutorialNo != TUTORIAL_NO::END) {
        BgmManager::Add("ID_BGM_TUTORIAL_TEST", "/Archive/_Sound/BGM/bgm_001/", "bgm_001.wav");
        BgmManager::StartLoad();
    }
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
