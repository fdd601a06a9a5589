/*
 * Loads one bundle in steps that call one another: wait for the table, look up the file of the
 * asset path, hand its URL to the loader, keep the bundle that comes. The path, the end action and
 * the size carry the request from step to step. The end action is emptied before it is called, so
 * that the callback finds no request still open. All steps can run inside LoadStart when the table
 * and the bundle are there already.
 */
#include "framework/asset/bundle/AssetBundleContainer.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneLoad.h"
#include "framework/asset/container/AssetPathUtil.h"

#include <algorithm>

namespace Kesh::Asset {

void AssetBundleContainer::LoadStart(const std::string& assetpath, LoadEndAction endaction) {
    Log::Assert(!assetBundle);
    Log::Assert(!assetBundleLoader.nowLoading(), "ロード中");
    assetPath = assetpath;
    endAction = std::move(endaction);
    // The loader keeps its message until its next start, so a text here means that the last load
    // of this container failed.
    const bool isRetry = !assetBundleLoader.errorMessage().empty();
    if (isRetry)
        containerFactory.Ready({this, &AssetBundleContainer::OnNewerTable});
    else
        assetBundleTable.WaitReady({this, &AssetBundleContainer::OnAssetBundleTableReady});
}

// The host may have a newer version of the bundle by now, and no longer the one that the old table names.
void AssetBundleContainer::OnNewerTable(bool success) {
    if (success) return OnAssetBundleTableReady();
    // GetLoadedSize takes an empty path to mean that nothing is loaded.
    assetPath.clear();
    std::exchange(endAction, nullptr)(false, assetBundleTable.errorMessage);
}

void AssetBundleContainer::OnAssetBundleTableReady() {
    auto* file = assetBundleTable.GetFileDataFromAssetPath(assetPath);
    // A path that the table lacks ends as a success without a bundle, and PlaceOf then gives an
    // empty place for each name.
    if (!file) {
        Log::Warning("LoadFailure currentAssetPath:{0} message:{1}", assetPath,
            Format("\"{0}\"はロードできません。存在しないアセットバンドルを指定している", assetPath));
        return std::exchange(endAction, nullptr)(true, "");
    }
    containerSize = containerFactory.ContainerSize(assetPath);
    std::string url = assetBundleTable.GetAssetBundleURL(*file);
    AssetBundleLoader::LoadEndAction end{this, &AssetBundleContainer::OnAssetBundleLoadEnd};
    if (containerFactory.useCaching)
        assetBundleLoader.LoadFromCacheOrDownload(url, file->hash, file->crc, end);
    else
        assetBundleLoader.LoadFromDownload(url, end);
}

void AssetBundleContainer::OnAssetBundleLoadEnd(const Shared<Bundle>& bundle) {
    assetBundle = bundle;
    if (!bundle) assetPath.clear();
    std::exchange(endAction, nullptr)(bool(bundle), assetBundleLoader.errorMessage());
}

void AssetBundleContainer::LoadCancel() {
    assetPath.clear();
    endAction = nullptr;
    assetBundleLoader.LoadCancel();
    // Takes back the wait that LoadStart left with WaitReady. Otherwise a table that comes later
    // would go on with this request, whose path and end action are gone.
    assetBundleTable.RemoveReadyAction({this, &AssetBundleContainer::OnAssetBundleTableReady});
    containerSize = 0;
}

int AssetBundleContainer::GetLoadedSize() {
    // A progress of 0.25 with a size of 1000 gives 250; the clamp holds the result between 0 and
    // the full size.
    if (assetBundleLoader.nowLoading())
        return std::clamp(int(assetBundleLoader.progress() * float(containerSize)), 0, containerSize);
    return assetPath.empty() ? 0 : containerSize;
}

// Assets that are still in use live on either way; the source lets go of all others.
void AssetBundleContainer::Destruct() {
    assetPath.clear();
    // The destructor calls Destruct again after Release has done so, and then there is no bundle
    // left to close.
    if (assetBundle) Resources::Close(*assetBundle);
    assetBundle = nullptr;
}

std::string AssetBundleContainer::NameInBundle(const std::string& name) const {
    // With the base path "Assets/Game", the container "/A/B/" and the name "c.txt" this gives
    // "Assets/Game/B/c.txt".
    return AssetPathUtil::Combine(
        {assetBundleTable.assetNameBasePath(), AssetPathUtil::RemoveRootDirectory(assetPath), name});
}

// Assets are loaded by their path without the ending; the kind that is asked for says which endings it can have.
Container::Place AssetBundleContainer::PlaceOf(const std::string& name) {
    if (!assetBundle || name.empty()) return {};
    return {assetBundle, AssetPathUtil::RemoveExtention(AssetPathUtil::ToLower(NameInBundle(name)))};
}

Shared<SceneLoad> AssetBundleContainer::LoadSceneAsync(const std::string& name, bool additive) {
    // Unlike PlaceOf, this passes the name on with its capitals and its ending.
    return SceneLoad::Start(NameInBundle(name), additive, assetBundle);
}

} // namespace Kesh::Asset
