/*
 * Prepares a loading screen that carries a window of tips, in a chain of callbacks. First the tips
 * asset is loaded, then MakeUI reads the pictures and makes the screen, and then the tips are hung
 * into its background.
 */
#include "app/loading/NowLoadingTask.h"
#include "app/scene/SceneLoader.h"

using Kesh::Util;

static constexpr const char *tipsId = "ID_TIPS", *tipsGroup = "default";

NowLoadingTask::NowLoadingTask()
    : assetResourceManager(std::make_shared<AssetResourceManager>(SceneLoader::Get().holder())) {}

void NowLoadingTask::OnReady(Info) {
    assetResourceManager->AddAsset(tipsId, "/Archive/Battle/@Prefab/Home/TipsWindow.template", tipsGroup);
    assetResourceManager->StartLoad({this, &NowLoadingTask::OnLoaded});
}

void NowLoadingTask::OnLoaded() {
    MakeUI("UI/Dialog/LoadingDialog2", {this, &NowLoadingTask::AddTips});
}

void NowLoadingTask::AddTips() {
    const auto tips = assetResourceManager->Instantiate<SceneObject>(tipsId, tipsGroup);
    Util::AddChildKeepLocalParam(Util::Find(loadingUI->Object(), "LoadingBG"), tips);
    // Called last, so that the screen does not open without its tips.
    ReadyEnd();
}
