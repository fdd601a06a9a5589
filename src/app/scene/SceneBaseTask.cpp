#include "app/scene/SceneBaseTask.h"
#include "app/scene/SceneLoader.h"
#include "engine/data/TextTools.h"

SceneBaseTask::SceneBaseTask(std::string name)
    : assetResourceManager(std::make_shared<AssetResourceManager>(SceneLoader::Get().holder())),
      sceneName(std::move(name)) {}

void SceneBaseTask::ReadAhead() const {
    if (!sceneName.empty()) SceneLoader::Get().ReadAhead(sceneName, assetResourceManager->GetPaths());
}

void SceneBaseTask::OnReady(Info) {
    Kesh::Log::Info("OnReady");
    SceneLoader::Get().LoadCancel(); // the last screen's assets go, and what it may still be loading
    assetResourceManager->LoadCSV({this, &SceneBaseTask::LoadScene});
}

void SceneBaseTask::LoadScene() {
    assetResourceManager->SetAsset();
    if (sceneName.empty()) sceneName = TextTools::Replace(ClassInfo::FullNameOf(typeid(*this)), "Task", "");
    SceneLoader::Get().SceneLoadAsset<SceneBase>(sceneName, {this, &SceneBaseTask::OnSceneLoadEnd});
}

void SceneBaseTask::OnSceneLoadEnd(const Ref<SceneBase>& view) {
    scene = view;
    view->task = this;
    view->OnStart(); // one that fails stays behind its cover, until the player has read why
    DelayReadyEnd();
}

void SceneBaseTask::OnSwitched(Info) {
    if (scene) scene->Object()->SendMessage("OnOpening");
}

void SceneBaseTask::OnExit(Info) {
    if (scene) scene->Object()->Destroy();
}
