/*
 * Translates "/Archive/" paths to the root of the configured kind and picks a factory by the
 * prefix of the translated path. Initialize must come before PathConvert and Ready, and it needs
 * the asset layer's setting to be in place.
 */
#include "framework/asset/ContainerFactory.h"
#include "framework/asset/AssetResource.h"

namespace Kesh::Asset {

void ContainerFactory::Initialize() {
    isInitialized = true;
    auto& setting = *AssetResource::setting();
    // With the kind "resources", "/Archive/a" becomes "/Resources/a", which the prefix test below
    // leads to resourceContainerFactory.
    pathMapping.AddMapping("/Archive/", setting.mappingPath());
    assetBundleContainerFactory.Initialize();
    projectFileContainerFactory.Initialize(setting.projectFileDirectory(), setting.projectFileLoadDelaySecond());
    httpFileContainerFactory.httpFileDirectoryURL = setting.httpFileDirectoryURL();
}

void ContainerFactory::Ready(Action<bool> action) {
    // Only the factory that "/Archive/" leads to is made ready.
    GetAnyContainerFactoryFromPath(PathConvert("/Archive/")).Ready(std::move(action));
}

void ContainerFactory::Clear() {
    isInitialized = false;
    pathMapping.Clear();
    assetBundleContainerFactory.Clear();
}

std::string ContainerFactory::PathConvert(const std::string& path) const {
    Log::Assert(isInitialized, "ContainerFactoryの初期化がされていません");
    return pathMapping.Convert(path);
}

IAnyContainerFactory& ContainerFactory::GetAnyContainerFactoryFromPath(const std::string& path) {
    if (path.starts_with("/AssetBundle/")) return assetBundleContainerFactory;
    if (path.starts_with("/Resources/")) return resourceContainerFactory;
    if (path.starts_with("/ProjectFile/")) return projectFileContainerFactory;
    // An unknown prefix is logged, and the HTTP factory is the one returned for it.
    if (!path.starts_with("/HttpFile/"))
        Log::Error("アセットのタイプを特定できません。AssetResource.Initialize()が実行されていない可能性があります。 "
                   "path:{0}",
            path);
    return httpFileContainerFactory;
}

} // namespace Kesh::Asset
