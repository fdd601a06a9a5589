#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void QuestStageSelectSceneStack::ChooseArea(QUEST_TYPE questType, const Shared<QuestAreaData>& area) {
    _questType = _questSendData->questType = questType;
    _questId = area->questId;
    _questDeliverId = area->questDeliverId;
    _questSendData->questAreaData = area;
}

void QuestStageSelectSceneStack::ChooseSection(const Shared<QuestSectionData>& section) {
    _questSectionId = section->questSectionId;
    _questBeforeSenario = QuestSendData::ScenarioName(section->prologueEpisodeId);
    _questAfterSenario = QuestSendData::ScenarioName(section->epilogueEpisodeId);
    _questSendData->questSectionData = section;
}

void QuestStageSelectSceneTask::OnReadyServerRequest(Info info) {
    const auto player = UserDataManager::Get();
    player->StartRoutine(GetReady(std::move(info)));
}

Routine QuestStageSelectSceneTask::GetReady(Info info) {
    co_await UserDataManager::Get()->RequestQuestList(nullptr);
    co_await RunRequests(
        std::move(info), {&UserDataManager::RequestUserCharacterListData, &UserDataManager::RequestAlbumListData});
}

// All that the four panels show, so that none of them has to wait.
void QuestStageSelectSceneTask::OnReadyServerRequestFinish(Info info) {
    const auto player = UserDataManager::Get();
    const auto& quests = *player->questListData;
    assetResourceManager->Clear();
    assetResourceManager->AddAsset(
        "QUEST_BANNER", "/Archive/Image/QuestBanner/SpriteAtlas_QuestBanner.spriteatlas", "atlas");
    for (auto* areas : {&quests.mainQuestList, &quests.eventQuestList, &quests.weekQuestList})
        for (auto& area : *areas)
            if (area->isOpen()) AddAssetRewardUnitImage(*area);
    for (auto& deck : player->GetDeckList(DECK_TYPE::QUEST)) AddAssetDeckUnitImage(*deck);
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

void QuestStageSelectSceneTask::AddAssetRewardUnitImage(const QuestAreaData& area) {
    for (auto& section : area.sectionList) {
        RewardList rewards = section->rewardItemList;
        rewards.push_back({section->firstRewardItemType, section->firstRewardItemId, section->firstRewardItemNum});
        rewards.insert(rewards.end(), section->completeItemList.begin(), section->completeItemList.end());
        AddAssetUnitImageList(GetCharacterImageListFromItemTypeList(rewards), CHARA_SIZE::S);
    }
}

void QuestStageSelectSceneTask::AddAssetDeckUnitImage(const DeckData& deck) {
    for (auto& unit : deck.GetAllDeckAndAssistMembersUserCharacterData())
        if (const auto* master = unit ? unit->GetMasterCharacterData() : nullptr)
            AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
}

} // namespace Game
