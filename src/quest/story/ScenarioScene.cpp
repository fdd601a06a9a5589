/*
 * Runs a story screen from its stack record to whatever comes next. OnStart prepares the talk view
 * and shows it; the view's end starts EndTalk, which passes the story's label to the subclass's
 * OnTalkEnd. From there a subclass can call OnPressBackScene, which enters the battle or goes
 * back.
 */
#include "quest/story/ScenarioScene.h"
#include "battle/scene/BattleSceneTask.h"
#include "framework/sound/SoundUtil.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

namespace Game {

// A wave without a story has a number below 1.
static bool HasStory(const ScenarioStack& record) {
    // Before a battle "0" or "-1" means no story. "12" is one, and so is "Intro", since what is no
    // number counts as 1.
    return !record._isGotoBattle || TextTools::ToNumber<int32_t>(record._startScenario).value_or(1) > 0;
}

// The loading screen stays until the story can begin.
void ScenarioScene::OnStart() {
    const auto record = Record();
    if (!HasStory(*record)) {
        // The view stays hidden and cannot report that it is ready, so the loading screen is ended
        // here.
        task()->ReadyEnd();
        StartRoutine(EndTalk());
        return;
    }
    if (!record->_startScenario.empty()) _talk->startScenario = record->_startScenario;
    const auto& setting = UserSaveData::GetUserLocalSetting();
    _talk->engine->sounds->volumes = {
        .music = setting.bgm_volume, .effects = setting.se_volume, .voice = setting.voice_volume};
    _talk->engine->sounds->onMusic += {this, [this] {
                                           // Only the first piece of music takes the snapshot; a
                                           // later one would record the state after the fade.
                                           if (!_musicBefore) _musicBefore = Kesh::SoundUtil::GetSoundBGMSnapShot();
                                           Kesh::SoundUtil::FadeOutBGM();
                                       }};
    _talk->onStart = {task(), &HomeSceneBaseTask::ReadyEnd};
    _talk->onEnd = {this, [this] {
                        SetRootCanvasBlockRaycast(false); // the story still stands there
                        StartRoutine(EndTalk());
                    }};
    // Comes last: the view starts its routine when it begins, and needs the label, volumes and
    // callbacks by then.
    _talk->Object()->SetActive(true);
}

// A story may be over before the switch to its screen is.
Routine ScenarioScene::EndTalk() {
    co_await Until{[] { return !Root::Get()->taskRootNode->nowTransition(); }};
    OnTalkEnd(_talk->startScenario);
}

void ScenarioScene::OnPressBackScene() {
    if (!Record()->_isGotoBattle) {
        Kesh::SoundUtil::PlayBGMSnapShot(_musicBefore);
        return BackScene();
    }
    const auto quest = SearchStack<QuestStageSelectSceneStack>();
    // Without a quest on the stack there is no battle data to hand over.
    if (!quest) return BackToHomeScene();
    Root::Get()->WaitMoveTask<BattleSceneTask>(quest->_questSendData);
}

void ScenarioScene::SaveTutorial(int step, Action<> then) {
    const auto player = UserDataManager::Get();
    // Set before the request, so whatever follows reads the new step already.
    player->userLoginData->tutorialNo = step;
    player->StartRoutine(player->RequestTutorialSave(step, {holdsAll, [then](bool) { then(); }}));
}

} // namespace Game
