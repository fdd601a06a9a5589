/*
 * Gathers the country voices, and in the tutorial its music, before handing on to the base class.
 * The old assets are cleared first, since clearing later would drop the voices just added.
 */
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "app/media/BgmManager.h"
#include "app/widgets/CountryPages.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void HomeUnitSelectCountrySceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    CountryPages::AddVoices(*assetResourceManager);
    if (UserDataManager::Get()->userLoginData->tutorialNo != 0) {
        BgmManager::Add("ID_BGM_TUTORIAL");
        BgmManager::StartLoad();
    }
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
