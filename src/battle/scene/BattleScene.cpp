/*
 * Sets up and tears down the battle scene, looks up its units for rules and skills, and offers
 * waits that run an action later. OnCreated makes the scene known to GetScene and sets the shared
 * time; OnDestroyed closes the menu and calls Forget. The unit lists and the quest data are static
 * and outlive the scene object, so they have to be emptied explicitly.
 */
#include "battle/scene/BattleScene.h"
#include "app/scene/Root.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/sound/SoundListener.h"
#include "engine/time/Random.h"
#include "framework/sound/SoundUtil.h"
#include "framework/util/Util.h"
#include "home/top/HomeTopSceneTask.h"
#include "ui/sound/AnimeEvent.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {
CLASS(BattleScene)
SCREEN(BattleSceneTask)

// ---- the battle, for rules and skills
Ref<BattleScene> BattleScene::GetScene() {
    return As<BattleScene>(*SceneBase::scene);
}

std::vector<Ref<DeckCharacter>> BattleScene::GetCharacter(bool enemy) {
    // The result is a copy, so changing it leaves the battle's own list alone, while positions
    // stay the same.
    if (enemy) return {enemy_list->begin(), enemy_list->end()};
    return {character_list->begin(), character_list->end()};
}

Ref<DeckCharacter> BattleScene::Unit(int pos, bool enemy) {
    if (enemy) return AtOrNone(*enemy_list, pos);
    return AtOrNone(*character_list, pos);
}

// ---- the scene
void BattleScene::OnCreated() {
    // Returns before SceneBase::scene is set, so this object never becomes the current scene on
    // that path.
    if (!Root::isInitialized()) { // the game began with this scene, and there is nobody to fight
        Root::InitializeTaskType(Kesh::NodeType::Of<HomeTopSceneTask>());
        return Root::Create();
    }
    SceneBase::scene = Ref<SceneBase>(this);
    dateTimeNow = Clock::Now();
    Util::FindAndAddComponentIfNotExist<SoundListener>(Object(), "MainCamera")->SetEnabled(false);
    Util::Find(Object(), "FgCanvas/TouchArea")->SetActive(false);
    AnimeEvent::onDefault = [](std::string id) { SoundUISE::PlaySe(id); };
    const auto sinceEpoch = std::chrono::duration_cast<std::chrono::milliseconds>(dateTimeNow->time_since_epoch());
    // The seed is the millisecond part of the time: 1234567 ms gives 567.
    Random::Seed(uint64_t(sinceEpoch.count() % 1000));
}

void BattleScene::OnDestroyed() {
    CloseMenu(); // which lies above all screens
    Forget();
}

void BattleScene::Forget() {
    Disconnect();
    // A start that is still waiting for its answer is dropped without being called.
    startAction = nullptr;
    Kesh::SoundUtil::StopVoiceAll();
    SpecialObject::Release();
    CardDeck::Release();
    DeckCharacter::Release();
    character_list->clear();
    enemy_list->clear();
    unit_list->clear();
    enemy_unit_list->clear();
    unit_image_list->clear();
    user_skill_state->clear();
    enemy_skill_state->clear();
    questData = nullptr;
    startData = nullptr;
}

// ---- waits
static Routine CallWhen(std::function<bool()> isOver, Action<> end) {
    // Waiting a frame first means that `end` never runs inside the call that asked for the wait,
    // even if the condition already holds.
    co_await NextFrame();
    co_await Until{std::move(isOver)};
    end();
}

void BattleScene::WaitSecond(float sec, Action<> end) {
    Tween::Delay(this, sec, std::move(end));
}

void BattleScene::WaitAnime(Ref<Animator> animator, Action<> end) {
    // An animator that is gone counts as finished, so `end` still comes.
    StartRoutine(CallWhen([animator] { return !animator || !animator->IsPlaying(); }, std::move(end)));
}

Until BattleScene::CouldBeRead(const Ref<SceneObject>& last) {
    const auto latest = Clock::Now() + std::chrono::seconds(2); // else the next one would tell of something past
    // The caller has to await the result. It is over when there is no earlier object, when its
    // animation has reached 0.7, or after two seconds at the latest.
    return Until{[=] { return !last || last->Get<Animator>()->Time() >= 0.7 || Clock::Now() > latest; }};
}

void BattleScene::WaitSound(int serial, Action<> end) {
    StartRoutine(CallWhen([serial] { return !Kesh::SoundUtil::IsPlaying(serial); }, std::move(end)));
}

} // namespace Game
