/*
 * Requests the season history and then the cup history, so that both tabs of the scene can be
 * filled.
 */
#include "match/season/SelectPastRecordSceneTask.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine SelectPastRecordSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestClassMatchHistoryList(nullptr);
    co_await player->RequestCupMatchHistoryList(nullptr);
}

} // namespace Game
