/*
 * Stands for a folder of built-in resources. LoadStart reads no file: it runs a timer and reports
 * success when that ends. PlaceOf leads to the single files, and LoadCancel drops the timer
 * together with the callback.
 */
#include "framework/asset/container/ResourceContainer.h"
#include "engine/files/Resources.h"
#include "framework/asset/container/AssetPathUtil.h"

namespace Kesh::Asset {

Shared<Container> ResourceContainerFactory::MakeContainer(const std::string& path) {
    return std::make_shared<ResourceContainer>(*this);
}

void ResourceContainer::LoadStart(const std::string& assetpath, LoadEndAction endaction) {
    Log::Assert(!nowLoading, "ロード中");
    nowLoading = true;
    assetPath = assetpath;
    endAction = std::move(endaction);
    waitTimerSecond.Start(resourceContainerFactory.debugLoadWaitSecond, {this, &ResourceContainer::LoadEnd});
}

void ResourceContainer::LoadEnd(int) {
    nowLoading = false;
    // The member is emptied before the call, so the action may start another load here without its
    // new callback being wiped afterwards.
    std::exchange(endAction, nullptr)(true, "");
}

void ResourceContainer::LoadCancel() {
    assetPath.clear();
    endAction = nullptr;
    nowLoading = false;
    waitTimerSecond.Clear();
}

Container::Place ResourceContainer::PlaceOf(const std::string& name) {
    return {Resources::BuiltIn(), AssetPathUtil::RemoveRootDirectory(assetPath) + name};
}

Shared<SceneLoad> ResourceContainer::LoadSceneAsync(const std::string& name, bool additive) {
    Log::Error();
    return nullptr;
}

} // namespace Kesh::Asset
