/*
 * Brings the battle's shared state to its starting values and sets one of three kinds of battle
 * going. BeginBattle comes first in each: it makes the socket, empties the queue and reads the
 * player's deck. Then the wave's counters are set and StartPropRecvQueueTask is started. In a
 * quest or against the computer a unit packet is handed straight to the socket; between two
 * players the socket is told to connect to the matched host.
 */
#include "app/scene/Root.h"
#include "battle/scene/BattleScene.h"
#include "match/entrance/MatchingWaitScene.h"
#include "server/battle/GameSocketResults.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"

namespace Game {

static constexpr int battleSeconds = 300, leastSeconds = 60;

// ---- what all battles begin with
void BattleScene::BeginBattle(Action<bool> end) {
    startAction = std::move(end);
    clientSocket = std::make_shared<GameSocket>(OnRecvData, OnConnectionClosed);
    // Is given the socket, which must have been made by now.
    enemyLogic = std::make_shared<EnemyLogic>(*clientSocket);
    recvQueue->clear();
    player_no = 0;
    UserDataInit();
    user_skill_state->clear();
    enemy_skill_state->clear();
    auto& mode = Root::Get()->battle_mode;
    // `mode` refers to Root's own field, so later readers there see the default too.
    if (mode == Root::BATTLE_MODE::NON) mode = Root::BATTLE_MODE::SOLO_AUTO;
}

void BattleScene::BeginFirstWave() {
    now_wave = 0, now_damage = 0, skill_count = 0, totalTime = 0;
    now_remain = battleSeconds;
}

// The computer stands ready at once.
void BattleScene::BeginAlone() {
    (*clientSocket)->SetRecvData(GameSocket::CreatePacketUnit(0, 0, 0, 0, 0));
    Root::Get()->StartRoutine(StartPropRecvQueueTask());
}

// ---- the three ways
void BattleScene::StartSoloMode(Shared<QuestSendData> data, Action<bool> end) {
    BeginBattle(std::move(end));
    // Wave 0 begins afresh; a later one keeps the damage, skill count and time of the wave before.
    if (data->waveCount == 0) BeginFirstWave();
    // 12 seconds left become 60, while 200 stay 200.
    now_remain = std::max<int>(now_remain, leastSeconds); // the last wave may have been won by the clock
    now_wave = data->waveCount;
    // Moves `data` away, so its wave count has to be read before this.
    questData = std::move(data);
    BeginAlone();
}

void BattleScene::StartCpuMode(Shared<MatchingCpuStartData> data, Action<bool> end) {
    BeginBattle(std::move(end));
    BeginFirstWave();
    startData = std::move(data);
    BeginAlone();
}

void BattleScene::StartMachingMode(Shared<MatchingWaitSceneData> data, Action<bool> end) {
    BeginBattle(std::move(end));
    BeginFirstWave();
    Root::Get()->StartRoutine(StartPropRecvQueueTask());
    const BaseMatchingData& place = data->data;
    (*clientSocket)->Connect({place.battleMatchingId, place.globalHostName, place.portNo, place.pathName}, [] {
        // The name and hit points sent next were set by UserDataInit, within BeginBattle.
        player_no = 0;
        (*clientSocket)->SendInitilize(user_name, user_hp_max);
    });
    data->scene->MatchingStart(clientSocket);
}

void BattleScene::Disconnect() {
    if (*clientSocket) (*clientSocket)->DisConnect();
    // Once this is null, a further call skips DisConnect.
    clientSocket = nullptr;
    enemyLogic = nullptr;
}

// ---- the player's side
void BattleScene::UserDataInit() {
    auto& user = *UserDataManager::Get();
    const int step = user.userLoginData->tutorialNo;
    const auto deck = user.GetCurrentDeck();
    tutorial_flag = step != TUTORIAL_NO::END;
    user_name = UserDataManager::GetUserName();
    user_title = user.userInfoData->GetUserTitleName();
    // Reset here because neither the tutorial's units nor a missing deck set them below, and the
    // last battle's values would stay.
    unit_leader = 0, user_assist_atk = 0, user_assist_hp = 0;
    unit_list->clear();
    // From Tutorial3 on the player's own deck is used, though tutorial_flag is still set.
    if (step > TUTORIAL_NO::END && step < TUTORIAL_NO::Tutorial3) { // who plays has no deck yet
        for (int id : {1001107, 1002107, 1003107, 1004107, 1005107})
            unit_list->push_back(std::make_shared<GameSocket::UserCardData>(id, 60));
    } else if (deck) {
        unit_leader = deck->leaderIdx;
        user_assist_atk = deck->GetAssistAtk(true);
        user_assist_hp = deck->GetAssistHp(true);
        for (auto& owned : deck->GetAllMembersUserCharacterData()) {
            const bool isKnown = owned && MasterDataManager::GetMasterCharacterData(owned->unitMasterId);
            // An empty slot or unknown card stays in the list as null, so that the others keep
            // their places; readers must test for it.
            unit_list->push_back(isKnown ? std::make_shared<GameSocket::UserCardData>(*owned) : nullptr);
        }
    }
    user_hp_max = SkillBase::CalcMaxHp(*unit_list, user_assist_hp);
}

} // namespace Game
