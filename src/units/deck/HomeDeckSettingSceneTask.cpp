/*
 * Prepares the deck screen in two stages. The coroutine waits for the unit, deck and album
 * requests one after the other; the finish step then stores the kind of deck named by the scene's
 * stack entry in the local settings and queues the pictures of the current deck.
 */
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "app/media/BgmManager.h"
#include "app/scene/HomeSceneBase.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

namespace Game {

Routine HomeDeckSettingSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestDeckListData(nullptr);
    co_await player->RequestAlbumListData(nullptr);
}

void HomeDeckSettingSceneTask::OnReadyServerRequestFinish(Info info) {
    if (UserDataManager::Get()->userLoginData->tutorialNo != 0) {
        BgmManager::Add("ID_BGM_TUTORIAL");
        BgmManager::StartLoad();
    }
    UserSaveData::GetUserLocalSetting().currentDeckType =
        HomeSceneBase::GetNowSceneStackData<HomeDeckSettingSceneStack>()->deckType;
    // Clearing comes first, since it would otherwise also drop the pictures that AddDeckImages is
    // about to queue.
    assetResourceManager->Clear();
    AddDeckImages();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

void HomeDeckSettingSceneTask::AddDeckImages() {
    const auto deck = UserDataManager::Get()->GetCurrentDeck();
    if (!deck) return;
    // An empty place or a unit without master data is passed over, so neither is ever read through
    // a null pointer.
    for (auto& unit : deck->GetAllDeckAndAssistMembersUserCharacterData())
        if (const auto* master = unit ? unit->GetMasterCharacterData() : nullptr)
            for (auto size : {CHARA_SIZE::S, CHARA_SIZE::M}) AddAssetUnitImage(master->imageId, size);
}

} // namespace Game
