#include "quest/tutorial/TutorialAdvSceneTask.h"
#include "app/media/BgmManager.h"
#include "quest/records/TutorialNo.h"
#include "server/requests/UserDataManager.h"

namespace Game {

// That of the title goes on.
void TutorialAdvSceneTask::OnActive(Info) {
    if (UserDataManager::Get()->userLoginData->tutorialNo == TUTORIAL_NO::END) return;
    BgmManager::Add("ID_BGM_TUTORIAL_TEST", "/Archive/_Sound/BGM/bgm_001/", "bgm_001.wav");
    BgmManager::StartLoad([] { BgmManager::Play("ID_BGM_TUTORIAL_TEST"); });
}

} // namespace Game
