/*
 * Gathers the retries in one event, which counts as an open window while it holds any, and runs or
 * drops them together.
 */
#include "app/scene/LoadErrorDialog.h"
#include "server/api/ServerApiManager.h"

static PerRun<Event<>> retries;

void LoadErrorDialog::Open(Action<> retry) {
    // Asked before adding, which makes it true.
    const bool isOpen = IsOpen();
    *retries += retry;
    if (isOpen) return;
    const auto client = Game::ServerApiManager::Get();
    client->StartRoutine(client->NetworkErrorCoroutine(0, [](bool again) {
        // Emptied first, so that a retry failing at once opens a new window.
        const auto failed = std::exchange(*retries, {});
        again ? failed() : Game::ServerApiManager::Get()->ReturnToTitle();
    }));
}

bool LoadErrorDialog::IsOpen() {
    return !retries->IsEmpty();
}
