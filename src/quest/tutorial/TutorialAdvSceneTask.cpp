/*
 * Plays the title music when a story screen becomes active during the tutorial, and leaves the
 * music alone afterwards.
 */
#include "quest/tutorial/TutorialAdvSceneTask.h"
#include "app/media/BgmManager.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void TutorialAdvSceneTask::OnActive(Info) {
    if (UserDataManager::Get()->userLoginData->tutorialNo != TUTORIAL_NO::END) BgmManager::PlayTitle();
}

} // namespace Game
