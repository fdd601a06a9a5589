/*
 * Makes bundle containers and answers questions about them from the table. Initialize has to come
 * before a download of the table, because the table builds its address from the folder that is set
 * there. Ready fills the table, from the settings or from the host, and sets the cache limit
 * before its action runs. While there is no table, sizes are 0 and dependency lists are empty.
 */
#include "framework/asset/bundle/AssetBundleContainerFactory.h"
#include "framework/asset/AssetResource.h"
#include "framework/asset/bundle/AssetBundleContainer.h"

namespace Kesh::Asset {

void AssetBundleContainerFactory::Initialize() {
    assetBundleDirectoryURL = AssetResource::setting()->assetBundleDirectoryURL();
    useCaching = AssetResource::setting()->mappingParam->assetBundleUseCaching;
}

void AssetBundleContainerFactory::Clear() {
    assetBundleTable.Clear();
    assetBundleDirectoryURL.clear();
    useCaching = true;
    unloadAllLoadedObjects = true;
}

void AssetBundleContainerFactory::Ready(Action<bool> action) {
    AssetBundleTableLoad(Action(this, [this, action](bool success) {
        if (success) UpdateStorageSpace();
        action(success);
    }));
}

void AssetBundleContainerFactory::AssetBundleTableLoad(Action<bool> end) {
    auto& carried = AssetResource::setting()->mappingParam->assetBundleTableData;
    if (!carried.IsEnabled()) return assetBundleTable.Load(std::move(end));
    assetBundleTable.LoadFromTableData(carried);
    // LoadFromTableData takes no action, so it is called here, still inside the call to Ready.
    end(true);
}

void AssetBundleContainerFactory::UpdateStorageSpace() {
    int64_t limit = assetBundleTable.maximumAvailableStorageSpace();
    // A limit of 0 is passed on like any other; only a negative one leaves the cache as it is.
    if (limit >= 0) BundleCache::SetLimit(limit);
    Log::Info(limit >= 0 ? "Update Caching.maximumAvailableStorageSpace:{0}MB"
                         : "NotUpdate Caching.maximumAvailableStorageSpace:{0}MB",
        BundleCache::Limit() / 1048576);
}

Shared<Container> AssetBundleContainerFactory::MakeContainer(const std::string& path) {
    // The path comes later, with LoadStart. The container holds references to this factory and its
    // table, so both must outlive it.
    return std::make_shared<AssetBundleContainer>(*this);
}

int AssetBundleContainerFactory::ContainerSize(const std::string& path) {
    auto* file = assetBundleTable.GetFileDataFromAssetPath(path);
    return file ? int(file->size) : 0;
}

std::vector<std::string> AssetBundleContainerFactory::GetDependencyAssetPaths(const std::string& path) {
    auto* file = assetBundleTable.GetFileDataFromAssetPath(path);
    return file ? file->dependencies : std::vector<std::string>();
}

Shared<BundleCache::Opening> AssetBundleContainerFactory::OpenSoon(const std::string& path) {
    // Without caching nothing is opened ahead, as the container then loads past the cache.
    auto* file = useCaching ? assetBundleTable.GetFileDataFromAssetPath(path) : nullptr;
    return file ? BundleCache::OpenSoon(assetBundleTable.GetAssetBundleURL(*file), file->hash, file->crc) : nullptr;
}

} // namespace Kesh::Asset
