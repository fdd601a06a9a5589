/*
 * Asks the loader for a container and its dependencies as separate requests and reports once, when
 * the last has arrived. The open serials show both what Clear must cancel and when the load is
 * complete.
 */
#include "framework/asset/ContainerDependency.h"
#include "framework/asset/ContainerFactory.h"
#include "framework/asset/container/AssetPathUtil.h"

namespace Kesh::Asset {

void ContainerDependency::Load(const std::string& assetpath, int priority, Action<> endaction) {
    // A load still under way is cancelled, and its end action is dropped uncalled.
    Clear();
    Log::Assert(AssetPathUtil::IsAbsoluteDirectory(assetpath), "assetpath:{0}", assetpath);
    auto paths = containerFactory.GetDependencyAssetPaths(assetpath);
    // Last in the list, so at equal priority the loader takes the dependencies first.
    paths.push_back(assetpath);
    loadingFlg = true;
    mainPath = assetpath;
    endAction = std::move(endaction);
    for (auto& path : paths)
        addQueueSerial.push_back(
            containerLoader->AddQueue(path, priority, {this, &ContainerDependency::OnLoadEndContainer}));
}

void ContainerDependency::OnLoadEndContainer(int serial, const std::string& path, const Shared<Container>& container) {
    std::erase(addQueueSerial, serial);
    // A path listed twice arrives twice but takes one reference, to match the single Release in
    // Clear.
    if (containerMap.emplace(path, container).second) container->AddRef();
    if (!addQueueSerial.empty()) return;
    loadingFlg = false;
    // Moved out before the call, because the action may start another Load here and set a new one.
    std::exchange(endAction, nullptr)();
}

void ContainerDependency::Clear() {
    // RemoveQueue asserts that the serial is still queued, so only open ones may be passed.
    for (int serial : std::exchange(addQueueSerial, {})) containerLoader->RemoveQueue(serial);
    for (auto& [path, container] : std::exchange(containerMap, {})) container->Release();
    mainPath.clear();
    endAction = nullptr;
    loadingFlg = false;
}

void ContainerDependency::LoadFromContainerDependency(const ContainerDependency& src) {
    // Clearing first would empty the source if it were this object.
    if (&src == this) return;
    Clear();
    mainPath = src.mainPath;
    containerMap = src.containerMap;
    for (auto& [path, container] : containerMap) container->AddRef();
}

Shared<Container> ContainerDependency::GetContainer(const std::string& path) const {
    Log::Assert(!loadingFlg, "ロード中です");
    auto found = containerMap.find(path);
    return found == containerMap.end() ? nullptr : found->second;
}

} // namespace Kesh::Asset
