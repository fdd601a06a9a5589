#pragma once
#include "framework/asset/bundle/AssetBundleTable.h"
#include "framework/asset/container/IAnyContainerFactory.h"

namespace Kesh::Asset {

class AssetBundleContainerFactory : public IAnyContainerFactory {
public:
    AssetBundleContainerFactory() : assetBundleTable(*this) {}

    void Initialize();
    void Clear();
    void Ready(Action<bool> action) override; // reads the table
    Shared<Container> MakeContainer(const std::string& path) override;
    int ContainerSize(const std::string& path) override;
    std::vector<std::string> GetDependencyAssetPaths(const std::string& path) override;
    Shared<BundleCache::Opening> OpenSoon(const std::string& path) override;

    std::string assetBundleDirectoryURL; // of the bundles and their table
    bool useCaching = true;
    bool unloadAllLoadedObjects = true; // comes to the same either way: assets live as long as they are used
    AssetBundleTable assetBundleTable;

private:
    void AssetBundleTableLoad(Action<bool> end);
    void UpdateStorageSpace();
};

} // namespace Kesh::Asset
