/*
 * Sorts the table's bundles into those that the cache holds and those to fetch, then fetches the
 * second list in order. The collecting must have called back before StartDownload. From there
 * NextDownload and OnLoadEnd call each other in turn, one moving on or ending the run, the other
 * counting successes and retries, with downloadIndex as their shared place in the list. Every run
 * that isn't cleared ends in InvokeEndDownloadEnd.
 */
#include "framework/asset/AssetBundleCaching.h"

#include <algorithm>

namespace Kesh::Asset {

static constexpr int mostAtOnce = 16; // that are on their way

AssetBundleCaching::AssetBundleCaching(AssetBundleTable& table, ContainerLoader& loader, bool enable)
    : assetBundleTable(table), containerLoader(&loader), enableCaching(enable) {
    assetBundleLoader.cachingCheckOnLoadFromCacheOrDownload = true;
}

// ---- what is missing
void AssetBundleCaching::CollectDownloadList(Action<> end) {
    // A second call drops whatever is under way, together with its callback.
    Clear();
    // Without caching both lists stay empty, and a StartDownload after it succeeds at once.
    if (!enableCaching) return end();
    collectDownloadListFlg = true;
    collectFrameCoroutine.Start(Collect(this, std::move(end)));
}

// The object may go while the routine waits, so self is tested again after each pause.
Routine AssetBundleCaching::Collect(Ref<AssetBundleCaching> self, Action<> end) {
    while (self && !(BundleCache::IsReady() && self->assetBundleTable.isReady())) co_await NextFrame();
    // Spreads a long table over several frames, with a pause after the indices 0, 100, 200 and so
    // on. An index whose bundle is in use makes no pause.
    for (int i = 0; self && i < self->assetBundleTable.tableSize(); ++i)
        if (self->CollectAt(i) && i % 100 == 0) co_await NextFrame();
    if (!self) co_return;
    self->collectDownloadListFlg = false;
    end();
}

// False when the game uses the bundle already.
bool AssetBundleCaching::CollectAt(int index) {
    auto& file = *assetBundleTable.GetFileDataAt(index);
    // Such a bundle enters neither list, so it counts neither for the sizes nor for the later
    // checks of the cache.
    if (containerLoader->IsLoaded(file.assetPath)) {
        Log::Info("Already Loaded assetPath:{0}", file.assetPath);
        return false;
    }
    Entry entry{file, assetBundleTable.GetAssetBundleURL(file)};
    auto& list = BundleCache::MarkUsed(entry.url, file.hash) ? alreadyDownloadedList : downloadList;
    list.push_back(std::move(entry));
    return true;
}

// ---- the download
void AssetBundleCaching::StartDownload(Action<DownloadStatus> end) {
    Log::Assert(!collectDownloadListFlg, "CollectDownloadList実行中");
    Log::Assert(!downloadFlg, "ダウンロード実行中");
    downloadFlg = true;
    downloadIndex = 0;
    retryCount = 0;
    downloadEndAction = std::move(end);
    error.clear();
    NextDownload();
}

void AssetBundleCaching::NextDownload() {
    const bool isOver = downloadIndex >= downloadListCount();
    // The check walks all entries known to be cached, so it runs only at the end, before a retry,
    // and at every twentieth bundle, as at the indices 19 and 39.
    if ((isOver || (downloadIndex + 1) % 20 == 0 || retryCount >= 1) && !CheckAlreadyCachingAssetBundles())
        return InvokeEndDownloadEnd(DownloadStatus::CachingFailure);
    if (isOver) return InvokeEndDownloadEnd(DownloadStatus::Success);
    if (retryCount == 0) LoadAhead();
    auto& [file, url] = downloadList[size_t(downloadIndex)];
    assetBundleLoader.LoadFromCacheOrDownload(url, file.hash, file.crc, {this, &AssetBundleCaching::OnLoadEnd});
}

// Each is looked at once a frame, and hundreds of small ones would take as many: so the next ones come meanwhile. Large
// ones don't: what has not come as a whole when the game ends is lost.
void AssetBundleCaching::LoadAhead() {
    constexpr int64_t enoughBytes = 1'000'000;
    int64_t bytes = 0;
    const int end = std::min(downloadIndex + mostAtOnce, downloadListCount());
    // The sum is tested before a bundle is added, so the one that passes the limit still comes: of
    // 400,000, 500,000, 300,000 and 900,000 bytes the first three are asked for. The current
    // bundle is one of them.
    for (int i = downloadIndex; i < end && bytes < enoughBytes; ++i) {
        auto& [file, url] = downloadList[size_t(i)];
        assetBundleLoader.LoadSoon(url, file.hash, file.crc);
        bytes += file.size;
    }
}

void AssetBundleCaching::OnLoadEnd(const Shared<Bundle>& bundle) {
    auto& entry = downloadList[size_t(downloadIndex)];
    if (bundle) {
        // The entry is copied and stays in downloadList as well, because the index and the
        // progress count on that list being whole.
        alreadyDownloadedList.push_back(entry);
        ++downloadIndex;
        // The count belongs to one bundle. With downloadRetryMax at 2 each gets three tries, and
        // the third failure ends the run.
        retryCount = 0;
    } else if (retryCount >= downloadRetryMax) {
        error = assetBundleLoader.errorMessage();
        return InvokeEndDownloadEnd(
            assetBundleLoader.isCachingFailure() ? DownloadStatus::CachingFailure : DownloadStatus::LoadFailure);
    } else {
        ++retryCount;
        Log::Info("retryCount:{0} url:{1}", retryCount, entry.url);
    }
    NextDownload();
}

// The cache may have lost a bundle again: its disk is full, or somebody has emptied it.
bool AssetBundleCaching::CheckAlreadyCachingAssetBundles() {
    auto lost = std::ranges::find_if_not(
        alreadyDownloadedList, [](auto& entry) { return BundleCache::Holds(entry.url, entry.fileData.hash); });
    if (lost == alreadyDownloadedList.end()) return true;
    error = Format("キャッシュされていない assetPath:{0} size:{1}", lost->fileData.assetPath, lost->fileData.size);
    Log::Warning(error);
    return false;
}

void AssetBundleCaching::InvokeEndDownloadEnd(DownloadStatus status) {
    downloadFlg = false;
    assetBundleLoader.LoadCancel();
    // The flag is down and the action taken out before it is called, so the callback can start
    // another run without its new action being lost.
    std::exchange(downloadEndAction, nullptr)(status);
}

int64_t AssetBundleCaching::downloadListTotalSize() const {
    int64_t size = 0;
    for (auto& entry : downloadList) size += entry.fileData.size;
    return size;
}

// Weighed by bytes, not by bundles: of 100, 200 and 700 bytes, with the first done, the second
// half there and the third not begun, it is 200 / 1000 = 0.2. An empty list gives 0.
float AssetBundleCaching::progress() const {
    int64_t done = 0;
    for (int i = 0; i < downloadIndex; ++i) done += downloadList[size_t(i)].fileData.size;
    for (int i = downloadIndex; i < std::min(downloadIndex + mostAtOnce, downloadListCount()); ++i) {
        auto& [file, url] = downloadList[size_t(i)];
        done += int64_t(assetBundleLoader.ProgressOf(url, file.hash) * float(file.size));
    }
    const int64_t total = downloadListTotalSize();
    return total <= 0 ? 0 : std::min(1.f, float(done) / float(total));
}

void AssetBundleCaching::Clear() {
    error.clear();
    collectFrameCoroutine.Clear();
    assetBundleLoader.LoadCancel();
    downloadIndex = 0;
    collectDownloadListFlg = downloadFlg = false;
    downloadList.clear();
    alreadyDownloadedList.clear();
    downloadEndAction = nullptr;
    retryCount = 0;
}

} // namespace Kesh::Asset
