/*
 * Prepares what the result screen needs: it takes over the battle's outcome, requests units and
 * decks, and adds picture and music. OnReady stores battleResult first, since later steps and the
 * scene read it.
 */
#include "quest/result/QuestResultSceneTask.h"
#include "app/media/BgmManager.h"
#include "engine/files/Resources.h"
#include "framework/task/TaskTransitionInfo.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void QuestResultSceneTask::OnReady(Info info) {
    Resources::FreeUnused(); // the battle has left much behind
    // Read before info is moved on to the base class; it may be null.
    battleResult = info->Param<GameSocket::BattleResultData>();
    HomeSceneBaseTask::OnReady(std::move(info));
}

Routine QuestResultSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestDeckListData(nullptr);
}

void QuestResultSceneTask::OnReadyServerRequestFinish(Info info) {
    // Clears before adding, or the new entries would go too.
    assetResourceManager->Clear();
    if (battleResult) AddAssetBgImage(battleResult->stage_id);
    if (battleResult && battleResult->resultData.index() > 0) { // of a match
        BgmManager::Add("ID_BGM_MATCH");
        assetResourceManager->AddAsset(
            "QUEST_BANNER", "/Archive/Image/QuestBanner/SpriteAtlas_QuestBanner.spriteatlas", "atlas");
    } else {
        BgmManager::Add("ID_BGM_TOP");
    }
    BgmManager::StartLoad();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

// Stage 7 gives "ID_BG07", the key that ShowStage must ask for.
void QuestResultSceneTask::AddAssetBgImage(int imageId) {
    assetResourceManager->AddAsset(
        Format("ID_BG{0:00}", imageId), Format("/Archive/Battle/@Atlas/stage_bg/bg_stage{0:00}.jpg", imageId), "bg");
}

} // namespace Game
