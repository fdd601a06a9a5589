/*
 * Keeps the state that all asset code shares in one Layer, and makes holders and bundle cachings
 * that work on it. Initialize stores the setting and gets the container factory ready; OnReady
 * then records the outcome and tells the caller. What needs the bundle table gives nothing before
 * that, while holders can be made at any time.
 */
#include "framework/asset/AssetResource.h"
#include "framework/asset/ContainerFactory.h"

namespace Kesh::Asset {

// The loader is built from the factory, so the factory has to be declared before it; it is also
// destroyed after it.
struct AssetResource::Layer {
    ContainerFactory containerFactory;
    ContainerLoader containerLoader{containerFactory};
    AssetHolderCollection assetHolderCollection;
    Shared<AssetResourceSetting> setting;
    bool isInitialized = false;
};

AssetResource::Layer& AssetResource::Get() {
    if (!*layer) layer = std::make_shared<Layer>();
    return **layer;
}

void AssetResource::Initialize(Shared<AssetResourceSetting> s, Action<bool> action) {
    // Once initialized, a further call ignores its setting and answers inside the call. Clear has
    // to come first for another setting to count.
    if (isInitialized()) return action(true);
    // Has to run before the setting is stored, because it resets that too.
    Clear();
    auto& setting = Get().setting;
    setting = s ? s : AssetResourceSetting::MakeFromResourceFile("AssetResourceSetting");
    if (!setting->mappingParam) return OnReady(false, action);
    // This changes the setting object itself, so a caller who passed one in sees the new address
    // as well.
    if (!overrideURL->empty()) setting->mappingParam->assetBundleDirectoryURL = *overrideURL;
    containerFactory().Initialize();
    containerFactory().Ready({holdsAll, [action](bool success) { OnReady(success, action); }});
}

void AssetResource::OnReady(bool success, const Action<bool>& action) {
    Get().isInitialized = success;
    // Cleared before the action runs, so a callback that hears of a failure can call Initialize
    // again.
    if (!success) Clear();
    action(success);
}

void AssetResource::Clear() {
    ClearAllAsset();
    containerFactory().Clear();
    Get().isInitialized = false;
    Get().setting = nullptr;
}

void AssetResource::ClearAllAsset() {
    // The holders let go of their containers first, then the loader destroys those that are left.
    for (auto& holder : ActiveAssetHolders()) holder->Clear();
    Get().containerLoader.DestroyAllAssetContainer();
}

Shared<AssetHolder> AssetResource::MakeAssetHolder() {
    auto holder = std::make_shared<AssetHolder>(Get().containerLoader, containerFactory());
    // The collection doesn't own the holder: it lives as long as the caller keeps the result.
    Get().assetHolderCollection.Add(holder);
    return holder;
}

std::vector<Shared<AssetHolder>> AssetResource::ActiveAssetHolders() {
    return Get().assetHolderCollection.ActiveAssetHolders();
}

static bool WarnUnlessReady() {
    if (!AssetResource::isInitialized()) Log::Warning("初期化完了していない");
    return AssetResource::isInitialized();
}

Shared<AssetBundleCaching> AssetResource::MakeAssetBundleCaching() {
    if (!WarnUnlessReady()) return nullptr;
    auto& bundles = containerFactory().assetBundleContainerFactory;
    // When this is false a caching is made all the same, but its collecting finds nothing to
    // download.
    bool enableCaching = setting()->mappingType() == MappingType::AssetBundle && bundles.useCaching;
    return std::make_shared<AssetBundleCaching>(bundles.assetBundleTable, Get().containerLoader, enableCaching);
}

const AssetBundleTable::TableData* AssetResource::GetAssetBundleTableData() {
    return WarnUnlessReady() ? containerFactory().assetBundleContainerFactory.assetBundleTable.GetTableData() : nullptr;
}

IContainerLoader& AssetResource::containerLoader() {
    return Get().containerLoader;
}
ContainerFactory& AssetResource::containerFactory() {
    return Get().containerFactory;
}
const Shared<AssetResourceSetting>& AssetResource::setting() {
    return Get().setting;
}
bool AssetResource::isInitialized() {
    return Get().isInitialized;
}

} // namespace Kesh::Asset
