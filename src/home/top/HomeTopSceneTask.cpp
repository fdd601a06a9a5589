#include "home/top/HomeTopSceneTask.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

static Routine GetReady(Ref<HomeTopSceneTask> task, HomeTopSceneTask::Info info) {
    co_await MasterDataManager::Get()->LoadCommonAssetResourceCoroutine(false);
    task->OnReadyServerRequestFinish(info);
}

void HomeTopSceneTask::OnReadyServerRequest(Info info) {
    const auto store = MasterDataManager::Get();
    store->StartRoutine(GetReady(this, std::move(info)));
}

} // namespace Game
