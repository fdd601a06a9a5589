#pragma once
#include "framework/asset/ContainerLoader.h"
#include "framework/asset/bundle/AssetBundleLoader.h"
#include "framework/asset/bundle/AssetBundleTable.h"

namespace Kesh::Asset {

// Fills the bundle cache with everything that the table lists: first collect what is missing, then download it.
class AssetBundleCaching : public Watched {
public:
    enum class DownloadStatus : int { Success, LoadFailure, CachingFailure };

    AssetBundleCaching(AssetBundleTable& table, ContainerLoader& loader, bool enable);

    void CollectDownloadList(Action<> end);
    void StartDownload(Action<DownloadStatus> end);
    void Clear(); // stops both without a callback

    int downloadListCount() const { return int(downloadList.size()); }
    int64_t downloadListTotalSize() const;
    float progress() const;
    const std::string& errorMessage() const { return error; }

    int downloadRetryMax = 2; // for each bundle

private:
    struct Entry {
        AssetBundleTable::FileData fileData;
        std::string url;
    };
    static Routine Collect(Ref<AssetBundleCaching> self, Action<> end);
    bool CollectAt(int index);
    void NextDownload();
    void LoadAhead();
    void OnLoadEnd(const Shared<Bundle>& bundle);
    bool CheckAlreadyCachingAssetBundles();
    void InvokeEndDownloadEnd(DownloadStatus status);

    AssetBundleTable& assetBundleTable;
    Ref<ContainerLoader> containerLoader;
    const bool enableCaching;
    std::vector<Entry> downloadList;          // in the table's order
    std::vector<Entry> alreadyDownloadedList; // found in the cache, or downloaded by this run
    FrameCoroutine collectFrameCoroutine;
    AssetBundleLoader assetBundleLoader;
    Action<DownloadStatus> downloadEndAction;
    bool collectDownloadListFlg = false;
    bool downloadFlg = false;
    int downloadIndex = 0; // what stands before it in the list is done
    int retryCount = 0;
    std::string error;
};

} // namespace Kesh::Asset
