#pragma once
#include "engine/core/PerRun.h"
#include "framework/asset/AssetBundleCaching.h"
#include "framework/asset/AssetHolder.h"
#include "framework/asset/AssetResourceSetting.h"

namespace Kesh::Asset {

// The road to all assets. It is set up at each login, because the login says where the bundles are.
class AssetResource {
public:
    // Calls back with false when the layer can't be used; without a setting it takes the built-in one.
    static void Initialize(Shared<AssetResourceSetting> s, Action<bool> action);
    static void Clear();
    static void ClearAllAsset();

    static Shared<AssetHolder> MakeAssetHolder();
    static std::vector<Shared<AssetHolder>> ActiveAssetHolders();
    static Shared<AssetBundleCaching> MakeAssetBundleCaching();          // none before the layer is ready
    static const AssetBundleTable::TableData* GetAssetBundleTableData(); // the same

    static IContainerLoader& containerLoader();
    static ContainerFactory& containerFactory();
    static const Shared<AssetResourceSetting>& setting();
    static bool isInitialized();

    static inline PerRun<std::string> overrideURL; // of the bundles, in place of the setting's

private:
    struct Layer;
    static Layer& Get();
    static void OnReady(bool success, const Action<bool>& action);
    static inline PerRun<Shared<Layer>> layer; // made at the first use
};

} // namespace Kesh::Asset
