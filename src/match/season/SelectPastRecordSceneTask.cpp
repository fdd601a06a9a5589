#include "match/season/SelectPastRecordSceneTask.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void SelectPastRecordSceneTask::OnReadyServerRequest(Info info) {
    const auto player = UserDataManager::Get();
    player->StartRoutine(GetReady(std::move(info)));
}

Routine SelectPastRecordSceneTask::GetReady(Info info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestClassMatchHistoryList(nullptr);
    co_await player->RequestCupMatchHistoryList(nullptr);
    OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
