#include "quest/tutorial/TutorialAdvSceneTask.h"
#include "engine/sound/SoundClip.h"
#include "framework/sound/SoundUtil.h"
#include "framework/util/Util.h"
#include "quest/records/TutorialNo.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void TutorialAdvSceneTask::OnActive(Info) {
    if (UserDataManager::Get()->userLoginData->tutorialNo != TUTORIAL_NO::END) PlayMusic();
}

void TutorialAdvSceneTask::PlayMusic() {
    Kesh::SoundUtil::PlayBGMIfNotPlaying(Kesh::Util::ResourceLoad<SoundClip>("_Sound/BGM/bgm_001/bgm_001"), true);
}

} // namespace Game
