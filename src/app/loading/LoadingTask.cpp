/*
 * Shows on the gauge how far the next task has loaded, and keeps the device awake meanwhile. A
 * request starts the value at 0 again, and the switch gives the loading screen a function to ask.
 */
#include "app/loading/LoadingTask.h"
#include "engine/files/Resources.h"
#include "framework/util/Util.h"

using Kesh::Util;

void LoadingTask::SetCurrentTo(const Ref<LoadProgressTask>& next, std::any param) {
    loadingTask = next;
    maxProgressValue = 0;
    CoverTask::SetCurrentTo(next, std::move(param));
}

void LoadingTask::OnActive(Info) {
    loadingUI = LoadingUI::MakeLoadingUI();
}

void LoadingTask::OnSwitched(Info info) {
    if (!nextTask) return;
    Util::NeverSleep(true);
    Resources::FreeUnused();
    CoverTask::OnSwitched(std::move(info));
    loadingUI->SetProgressUpdateFunction([this] { return ProgressUpdateFunction(); });
}

float LoadingTask::ProgressUpdateFunction() {
    // Reports of 0.4, 0.3 and 0.6 give 0.4, 0.4 and 0.6.
    if (loadingTask) maxProgressValue = std::max(maxProgressValue, Util::Clamp(loadingTask->loadProgress(), 0.f, 1.f));
    return maxProgressValue;
}

void LoadingTask::OnDeactive(Info) {
    Util::NeverSleep(false);
}
