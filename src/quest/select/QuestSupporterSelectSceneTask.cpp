#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/records/units/SupporterData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void QuestSupporterSelectSceneTask::OnReadyServerRequest(Info info) {
    RequestAll(std::move(info), {&UserDataManager::RequestSupportListData});
}

void QuestSupporterSelectSceneTask::OnReadyServerRequestFinish(Info info) {
    assetResourceManager->Clear();
    AddSupporterImages();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

void QuestSupporterSelectSceneTask::AddSupporterImages() {
    for (auto& supporter : UserDataManager::Get()->supporterListData->supporterList)
        if (const auto* master = supporter->supporterCharacterData->GetMasterCharacterData())
            AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
}

} // namespace Game
