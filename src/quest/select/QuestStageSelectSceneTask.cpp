/*
 * Keeps the record of the player's choice and loads what the quest screen needs. The server
 * requests run first, one after the other; their results then decide which images are queued,
 * before the base class finishes the step.
 */
#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/requests/UserDataManager.h"
#include "units/picker/BeforeBattle.h"

namespace Game {

// Stores the choice twice: the ids let OpenInitialList find the area again in a newer list, and
// the data object serves the panels and the battle.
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

Routine QuestStageSelectSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestQuestList(nullptr);
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestAlbumListData(nullptr);
}

// All that the four panels show, so that none of them has to wait.
void QuestStageSelectSceneTask::OnReadyServerRequestFinish(Info info) {
    const auto player = UserDataManager::Get();
    const auto& quests = *player->questListData;
    // Empties the manager before anything is queued; later it would drop the new entries.
    assetResourceManager->Clear();
    assetResourceManager->AddAsset(
        "QUEST_BANNER", "/Archive/Image/QuestBanner/SpriteAtlas_QuestBanner.spriteatlas", "atlas");
    // Areas that aren't open are left out, so no reward images are queued for them.
    for (auto* areas : {&quests.mainQuestList, &quests.eventQuestList, &quests.weekQuestList})
        for (auto& area : *areas)
            if (area->isOpen()) AddAssetRewardUnitImage(*area);
    BeforeBattle::AddDeckImages(*this, DECK_TYPE::QUEST);
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

void QuestStageSelectSceneTask::AddAssetRewardUnitImage(const QuestAreaData& area) {
    for (auto& section : area.sectionList) {
        // A copy, because the first reward and the completion rewards are appended to it and the
        // section's own list must stay as it is.
        RewardList rewards = section->rewardItemList;
        rewards.push_back({section->firstRewardItemType, section->firstRewardItemId, section->firstRewardItemNum});
        rewards.insert(rewards.end(), section->completeItemList.begin(), section->completeItemList.end());
        AddAssetUnitImageList(GetCharacterImageListFromItemTypeList(rewards), CHARA_SIZE::S);
    }
}

} // namespace Game
