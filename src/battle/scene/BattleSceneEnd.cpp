/*
 * Ends a battle and leads out of the scene. The three result dialogs meet in DispResult, which
 * closes the field through EndPlay, records the result, shows the deciding hit and then the result
 * panel, whose button leads to ExitGame. A lost connection and giving up reach ExitGame without
 * that panel. winnerState lets only the first end through, and wait_exit holds the player back
 * until a match against the computer has been reported.
 */
#include "app/scene/HomeSceneBase.h"
#include "app/scene/SceneBaseTask.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleSceneTask.h"
#include "battle/scene/BattleVoice.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/text/Text.h"
#include "framework/camera/BGCamera.h"
#include "framework/data/JsonUtil.h"
#include "framework/sound/SoundUtil.h"
#include "framework/util/Util.h"
#include "quest/result/QuestResultSceneTask.h"
#include "quest/story/AdvScene.h"
#include "quest/tutorial/TutorialAdvScene.h"
#include "server/battle/GameSocketResults.h"
#include "server/records/match/BaseMatchingData.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UntoldMatch.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/MenuDialog.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {

// ---- the result
void BattleScene::DispWinnerDialog() {
    DispResult(Winner, WINNER_STATE::USER, GameSocket::BattleState::WIN, 2);
}
void BattleScene::DispLoserDialog() {
    DispResult(Loser, WINNER_STATE::ENEMY, GameSocket::BattleState::LOSE, 3);
}
void BattleScene::DispDrawDialog() {
    DispResult(Draw, WINNER_STATE::DRAW, GameSocket::BattleState::DRAW, 3);
}

// Only the first end counts: the time may run out in the same moment. When a player leaves during the opening, the
// opening ends, too.
bool BattleScene::EndPlay(WINNER_STATE winner) {
    // Callers have to stop when this returns false, or a result would be recorded and reported
    // twice.
    if (winnerState != WINNER_STATE::NON) return false;
    winnerState = winner;
    NotInputFieldObj->SetActive(true);
    if (const auto opening = Util::Find(UICanvas, "PlayStart", false)) {
        opening->SetActive(false);
        Kesh::SoundUtil::StopVoiceAll();
    }
    EndCardDrag();
    // Needs winnerState to be set, as above: combination packets that still arrive are then
    // ignored.
    DropChains();
    for (auto& above : {SkillCanvas, CutinCanvas}) above->SetActive(false);
    return true;
}

void BattleScene::DispResult(
    const Ref<SceneObject>& panel, WINNER_STATE winner, GameSocket::BattleState state, int music) {
    if (!EndPlay(winner)) return;
    CloseMenu();
    RecordResult(state);
    // Reset before the routine starts, because SendMatchingCpuResult sets it to true until the
    // server has answered.
    wait_exit = false;
    if (Root::Get()->battle_mode == Root::BATTLE_MODE::CPU_MATCHING) StartRoutine(SendMatchingCpuResult());
    ShowDecision({this, [=, this] { ShowResult(panel, music); }});
}

// The hit that took the last HP, or else the clock, has the field to itself before the result covers it. When somebody
// has left there is nothing to see.
void BattleScene::ShowDecision(Action<> end) {
    // `enemy` is the side that has fallen, the index under which ApplyDamage has kept the hit.
    // After a draw it is the own side.
    const bool enemy = winnerState == WINNER_STATE::USER;
    const auto [damage, attribute] = lastHit[enemy];
    const bool isTimeUp = start_timer && last_time == 0;
    // No deciding hit and time left on the clock: somebody has left, so the result follows at
    // once.
    if (damage == 0 && !isTimeUp) return end();
    Kesh::SoundUtil::FadeOutBGM(0.2f);
    for (const char* late : {"EnemyNumbers", "UserNumbers"}) Util::Find(Object(), late)->SetActive(false);
    const auto decision = Util::FindAndGetComponent<Animator>(UICanvas, "Decision");
    for (const char* layer : {"Rim", "Number"})
        Util::FindAndGetComponent<Text>(decision->Object(), layer)->text = std::to_string(damage);
    if (attribute == Attribute::POISON)
        Util::FindAndGetComponent<Text>(decision->Object(), "Number")->edgeColor = Color{0.48f, 0.12f, 0.72f};
    decision->Object()->SetActive(true);
    // A deciding hit goes before the clock: TimeUp is played only if no damage was kept.
    decision->Play(damage == 0 ? "TimeUp" : enemy ? "EnemyFalls" : "UserFalls");
    WaitAnime(decision, std::move(end));
}

void BattleScene::ShowResult(const Ref<SceneObject>& panel, int music) {
    const auto button = Util::FindAndGetComponent<PushZoomButton>(panel, "ReturnMenu");
    button->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this, button] {
                                                               // Cleared with the first press, so that a second one
                                                               // can't start another exit.
                                                               button->onClickAction = nullptr;
                                                               StartRoutine(ExitWhenCounted());
                                                           }});
    panel->SetActive(true);
    DispBattleEndDialog();
    StartBGM(music);
    const bool isWon = winnerState == WINNER_STATE::USER;
    // A draw gets the voices of a defeat.
    WaitSound(isWon ? BattleVoice::PlayWinVoice() : BattleVoice::PlayLoseVoice(),
        {this, [isWon] { BattleVoice::PlayWitchVoice(isWon ? 4 : 5); }});
}

void BattleScene::RecordResult(GameSocket::BattleState state) {
    auto& result = **GameSocket::battleResultData;
    result.state = state;
    // start_timer is set when the clock is first given a time. The seconds are added to what
    // totalTime already holds, with fractions cut off.
    if (start_timer) // else the battle has ended before it began
        totalTime =
            totalTime + int(std::chrono::duration_cast<std::chrono::seconds>(*dateTimeNow - *start_timer).count());
    now_remain = last_time;
    const int64_t life = UserHp->GetCurrentLife(), most = UserHp->GetMaxLife();
    now_damage = int(most - life);
    // The share of HP left goes in as thousandths: 750 of 2000 give 375. The 64 bits matter, as
    // 3,000,000 HP times 1000 wouldn't fit into an int; the 1 keeps a maximum of 0 from dividing.
    result.SetCondition(questData, totalTime, int(life * 1000 / std::max<int64_t>(1, most)), skill_count);
}

void BattleScene::DispBattleEndDialog() {
    UICanvas->Get<CanvasGroup>()->alpha = 1; // the other player may have left before the opening
    BattleEnd->SetActive(true);
    for (bool enemy : {false, true}) {
        Util::FindAndGetComponent<Text>(BattleEnd, enemy ? "Enemyplayer/Text" : "Player/Text")->text =
            enemy ? *enemy_name : *user_name;
        const auto side = Util::Find(BattleEnd, enemy ? "Leaders/Enemyplayer" : "Leaders/Player");
        const auto picture = Util::FindAndGetComponent<Image>(side, "Chara_up");
        // If the leader's place is empty, the panel keeps the picture it has.
        if (const auto leader = Unit(PlaceOfLeader(enemy), enemy)) picture->sprite = LargePicture(*leader);
        const bool hasWon = winnerState == (enemy ? WINNER_STATE::ENEMY : WINNER_STATE::USER);
        if (hasWon) side->SetLast();
        // After a draw nobody has won, so both pictures are darkened to half.
        const float light = hasWon ? 1 : 0.5f;
        picture->color = Color{light, light, light, 1};
    }
    Util::Find(BattleEnd, "Light")->SetActive(winnerState != WINNER_STATE::DRAW);
    Util::Find(BattleEnd, "Confetti")->SetActive(winnerState == WINNER_STATE::USER);
    Util::FindAndGetComponent<Image>(BattleEnd, "Back")->sprite = Assets().GetAsset<Sprite>("ID_BG_01", "bg_stage");
    // A draw plays "Won", too, but without the light and the confetti.
    Util::FindAndGetComponent<Animator>(BattleEnd, "Battleend")
        ->Play(winnerState == WINNER_STATE::ENEMY ? "Lost" : "Won");
}

void BattleScene::DispConnectErrorDialog() {
    // WAIT stands for an end without a winner: nothing is recorded, and the button leads back. If
    // a result is already being shown, the error is passed over.
    if (!EndPlay(WINNER_STATE::WAIT)) return;
    Util::FindAndGetComponent<PushZoomButton>(ConnectError, "ReturnMenu")->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { ExitGame(true); }});
    ConnectError->SetActive(true);
    StartBGM(3);
}

// ---- a match against the computer counts like any other
// What the game server answers has the form of what the battle server sends.
template <class Result> static void KeepResult(const Shared<ServerApiData>& call) {
    // With another code resultData stays as it was.
    if (call->ClientCode() == "0")
        (*GameSocket::battleResultData)->resultData = Kesh::JsonUtil::FromJson<Result>(call->resJsonData, true).value();
}

Routine BattleScene::SendMatchingCpuResult() {
    const auto is_win = winnerState == WINNER_STATE::USER   ? UntoldMatch::won
                        : winnerState == WINNER_STATE::DRAW ? UntoldMatch::drawn
                                                            : UntoldMatch::lost;
    // One side without HP is enough to count as decided by HP, even if the clock has run out as
    // well.
    const bool isByHp = UserHp->GetCurrentLife() < 1 || EnemyHp->GetCurrentLife() < 1;
    const auto reason = isByHp ? UntoldMatch::byHp : UntoldMatch::byTime;
    wait_exit = true;
    // Kept before the request and forgotten only after it has come back, so that a match isn't
    // lost if the game is closed in between. wait_exit is released last.
    UntoldMatch::Keep((*startData)->matchType, is_win, reason);
    const auto user = UserDataManager::Get();
    if ((*startData)->matchType == MATCH_TYPE::CLASS_MATCH)
        co_await user->RequestClassMatchCpuEnd(is_win, reason, &KeepResult<GameSocket::ClassResultData>);
    else if ((*startData)->matchType == MATCH_TYPE::CUP_MATCH)
        co_await user->RequestCupMatchCpuEnd(is_win, reason, &KeepResult<GameSocket::CupResultData>);
    else
        co_await user->RequestRewardMatchCpuEnd(is_win, reason, &KeepResult<GameSocket::RewardResultData>);
    UntoldMatch::Forget();
    wait_exit = false;
}

Routine BattleScene::ExitWhenCounted() {
    const ServerWait wait;
    // Goes on at once if nothing is being reported, as in quests or between two players.
    co_await Until{[this] { return !wait_exit; }};
    ExitGame(false);
}

// ---- the menu, in quests
void BattleScene::OpenMenu() {
    // One menu at a time; CloseMenu clears menuDialog, so that it can be opened again.
    if (menuDialog) return;
    SoundUISE::PlaySe(SEID::DECIDE);
    InitMenuDialog(Assets().InstantiatePath<SceneObject>("/Archive/Battle/@Prefab/System/BattleMenuDialog.prefab"));
}

void BattleScene::InitMenuDialog(Ref<SceneObject> obj) {
    menuDialog = MenuDialog::MakeDialog(obj, BGCamera::GetCanvas()->Object());
    menuDialog->action = {this, [this](int button) {
                              SoundUISE::PlaySe(button > 0 ? SEID::DECIDE : SEID::CANCEL);
                              // Closed before giving up, because GiveUp leaves the scene.
                              CloseMenu();
                              if (button > 0) GiveUp();
                          }};
    menuDialog->OpenDialog();
}

void BattleScene::CloseMenu() {
    // May be called without an open menu, as DispResult does.
    if (menuDialog) menuDialog->CloseDialog();
    menuDialog = nullptr;
}

void BattleScene::GiveUp() {
    // Has to come before ExitGame, which reads the state to choose the next wave. EndPlay is not
    // called, so there is no deciding hit and no panel.
    RecordResult(GameSocket::BattleState::LOSE);
    ExitGame(true);
}

// ---- the way out
void BattleScene::ExitGame(bool toBack) {
    // The setting is put back first, since each of the branches below leaves the scene.
    Input::SetMultiTouch(saveMultiTouch);
    const int step = UserDataManager::Get()->userLoginData->tutorialNo;
    if (toBack && step == TUTORIAL_NO::END) return HomeSceneBase::BackToHomeScene();
    Kesh::SoundUtil::StopBGM();
    // Somebody who has finished the tutorial gets here after a result, so END must be lower than
    // Tutorial3, or this line would send them back into the tutorial.
    if (step >= TUTORIAL_NO::Tutorial3) return AdvScene::TutorialBatleEnd();
    if (step != TUTORIAL_NO::END) return TutorialAdvScene::TutorialBatleEnd();
    const Shared<GameSocket::BattleResultData> result = *GameSocket::battleResultData;
    result->stage_id = stage_id;
    if (const auto quest = *questData) {
        const bool isWon = result->state == GameSocket::BattleState::WIN;
        // Waves count from 0. With three enemy decks, wins lead from 0 to 1 and from 1 to 2; after
        // the third win, 3 < 3 fails and the count returns to 0. Any other result sets it to 0 at
        // once.
        now_wave = isWon && now_wave + 1 < quest->questStartData->enemyDeckCount ? now_wave + 1 : 0;
        quest->waveCount = now_wave;
        if (now_wave > 0) { // the next opponent waits, and may have something to say first
            const std::string story = quest->GetQuestWaveScenarioName();
            if (!story.empty())
                return HomeSceneBase::NextScene<AdvSceneTask>(std::make_shared<AdvSceneStack>(story, true));
            Root::Get()->WaitMoveTask<BattleSceneTask>(quest);
            return;
        }
    }
    // Reached by matches without a quest, by a lost or drawn quest and after its last wave.
    Root::Get()->LoadingMoveTask<QuestResultSceneTask>(result);
}

} // namespace Game
