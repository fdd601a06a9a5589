/*
 * Fetches the supporters and queues the images of their units before the scene opens.
 * AddSupporterImages is shared with the scene's refresh, which is why the clearing happens outside
 * it.
 */
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/records/units/SupporterData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine QuestSupporterSelectSceneTask::OnReadyServerRequest(Info) {
    co_await UserDataManager::Get()->RequestSupportListData(nullptr);
}

void QuestSupporterSelectSceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    AddSupporterImages();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

void QuestSupporterSelectSceneTask::AddSupporterImages() {
    // A supporter whose card has no master data gets no image but stays in the list.
    for (auto& supporter : UserDataManager::Get()->supporterListData->supporterList)
        if (const auto* master = supporter->supporterCharacterData->GetMasterCharacterData())
            AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
}

} // namespace Game
