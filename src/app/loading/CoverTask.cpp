/*
 * Carries the change from one screen to the next. A request stores the next task and makes this
 * one current; the loading screen fades in, the next task becomes current behind it, and OnExit
 * destroys the loading screen. A derived class must have set loadingUI before OnOpening, either
 * directly or through MakeUI, which reads the pictures first.
 */
#include "app/loading/CoverTask.h"
#include "app/scene/Root.h"
#include "app/scene/SceneBaseTask.h"
#include "engine/scene/SceneAssets.h"
#include "framework/task/TaskTransitionInfo.h"
#include "framework/util/Util.h"

void CoverTask::SetCurrentTo(const Ref<Kesh::TaskNode>& node, std::any param) {
    nextTask = node;
    isAskedFor = true;
    SetCurrent(std::move(param));
}

void CoverTask::MakeUI(std::string path, Action<> made) {
    reading = Root::Get()->StartRoutine(ReadUI(std::move(path), std::move(made)));
}

Routine CoverTask::ReadUI(std::string path, Action<> made) {
    const SceneAssets pictures(*Kesh::Util::ResourceLoad<Template>(path));
    co_await Until{[&] { return pictures.AreRead(); }};
    loadingUI = LoadingUI::Make(path);
    made();
}

void CoverTask::OnOpening(Info) {
    // From here on a set flag means a newer request, whose nextTask OnExit must not drop.
    isAskedFor = false;
    loadingUI->FadeIn({this, &CoverTask::OpeningEnd});
    if (const auto screen = As<SceneBaseTask>(nextTask)) screen->ReadAhead(); // while this one comes
}

void CoverTask::OnSwitched(Info info) {
    if (nextTask) nextTask->SetCurrent(info->param);
}

void CoverTask::OnClosing(Info) {
    loadingUI->FadeOut({this, &CoverTask::ClosingEnd});
}

void CoverTask::OnExit(Info) {
    // A read still under way would otherwise make a loading screen after the task was left.
    reading.Stop();
    if (loadingUI) loadingUI->Object()->Destroy();
    loadingUI = nullptr;
    if (!isAskedFor) nextTask = nullptr;
}
