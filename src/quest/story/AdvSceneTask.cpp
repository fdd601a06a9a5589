#include "quest/story/AdvSceneTask.h"
#include "app/media/BgmManager.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"

namespace Game {

// Outside the tutorial a story brings its own music.
void AdvSceneTask::OnActive(Info) {
    if (UserDataManager::Get()->userLoginData->tutorialNo == TUTORIAL_NO::END) return;
    BgmManager::Add("ID_BGM_TUTORIAL");
    BgmManager::StartLoad();
    BgmManager::Play("ID_BGM_TUTORIAL");
}

} // namespace Game
