#include "app/loading/CoverTask.h"
#include "framework/task/TaskTransitionInfo.h"

void CoverTask::SetCurrentTo(const Ref<Kesh::TaskNode>& node, std::any param) {
    nextTask = node;
    SetCurrent(std::move(param));
}

void CoverTask::OnOpening(Info) {
    loadingUI->FadeIn({this, &CoverTask::OpeningEnd});
}

void CoverTask::OnSwitched(Info info) {
    if (nextTask) nextTask->SetCurrent(info->param);
}

void CoverTask::OnClosing(Info) {
    loadingUI->FadeOut({this, &CoverTask::ClosingEnd});
}

void CoverTask::OnExit(Info) {
    if (loadingUI) loadingUI->Object()->Destroy();
    loadingUI = nullptr;
    nextTask = nullptr;
}
