/*
 * Replaces the screen's asset list with the voices of the country pages before the base class
 * carries on.
 */
#include "quest/tutorial/TutorialSelectCountrySceneTask.h"
#include "app/widgets/CountryPages.h"

namespace Game {

void TutorialSelectCountrySceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    CountryPages::AddVoices(*assetResourceManager);
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
