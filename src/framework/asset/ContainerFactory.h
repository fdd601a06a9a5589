#pragma once
#include "framework/asset/bundle/AssetBundleContainerFactory.h"
#include "framework/asset/container/AssetPathMapping.h"
#include "framework/asset/container/HttpFileContainer.h"
#include "framework/asset/container/ProjectFileContainer.h"
#include "framework/asset/container/ResourceContainer.h"

namespace Kesh::Asset {

// Leads each path to the kind of container that serves it.
class ContainerFactory {
public:
    void Initialize(); // as the asset layer's setting says
    void Ready(Action<bool> action);
    void Clear();

    std::string PathConvert(const std::string& path) const; // from "/Archive/" to the root of the kind in use
    IAnyContainerFactory& GetAnyContainerFactoryFromPath(const std::string& path);

    // Of a converted path.
    int ContainerSize(const std::string& path) { return GetAnyContainerFactoryFromPath(path).ContainerSize(path); }
    Shared<Container> MakeContainer(const std::string& path) {
        return GetAnyContainerFactoryFromPath(path).MakeContainer(path);
    }
    std::vector<std::string> GetDependencyAssetPaths(const std::string& path) {
        return GetAnyContainerFactoryFromPath(path).GetDependencyAssetPaths(path);
    }

    Shared<BundleCache::Opening> OpenSoon(const std::string& path) {
        return GetAnyContainerFactoryFromPath(path).OpenSoon(path);
    }

    AssetBundleContainerFactory assetBundleContainerFactory;
    ResourceContainerFactory resourceContainerFactory;
    ProjectFileContainerFactory projectFileContainerFactory;
    HttpFileContainerFactory httpFileContainerFactory;

private:
    AssetPathMapping pathMapping;
    bool isInitialized = false;
};

} // namespace Kesh::Asset
