#pragma once
#include "framework/asset/bundle/AssetBundleContainerFactory.h"
#include "framework/asset/bundle/AssetBundleLoader.h"
#include "framework/asset/container/Container.h"

namespace Kesh::Asset {

// The files of one downloaded bundle. Without a bundle in the table it is empty, and the built-in resources answer.
class AssetBundleContainer : public Container {
public:
    explicit AssetBundleContainer(AssetBundleContainerFactory& factory)
        : containerFactory(factory), assetBundleTable(factory.assetBundleTable) {}
    ~AssetBundleContainer() override { AssetBundleContainer::Destruct(); } // also when the game ends

    void Destruct() override;
    void LoadStart(const std::string& assetpath, LoadEndAction endaction) override;
    void LoadCancel() override;
    int GetLoadedSize() override;
    Place PlaceOf(const std::string& name) override;
    Shared<SceneLoad> LoadSceneAsync(const std::string& name, bool additive) override;

private:
    void OnAssetBundleTableReady();
    void OnNewerTable(bool success);
    void OnAssetBundleLoadEnd(const Shared<Bundle>& bundle);
    std::string NameInBundle(const std::string& name) const;

    AssetBundleContainerFactory& containerFactory;
    AssetBundleTable& assetBundleTable;
    AssetBundleLoader assetBundleLoader;
    Shared<Bundle> assetBundle;
    std::string assetPath;
    LoadEndAction endAction;
    int containerSize = 0;
};

} // namespace Kesh::Asset
