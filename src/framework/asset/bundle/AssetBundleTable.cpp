/*
 * Holds the table of bundles and finds its entries by asset path. Load gathers its callers around
 * one download, while LoadFromTableData breaks off such a download and takes the given data. Both
 * end in LoadEnd, which replaces the table, fills the map and then runs the callbacks. The map
 * points into the table, so the two are always dropped together, and a pointer from a lookup holds
 * only until the next successful load or Clear.
 */
#include "framework/asset/bundle/AssetBundleTable.h"
#include "framework/asset/bundle/AssetBundleContainerFactory.h"
#include "framework/asset/container/AssetPathUtil.h"
#include "framework/data/JsonUtil.h"
#include "framework/util/Util.h"

namespace Kesh::Asset {

// The old table stays in use until the new one has come.
void AssetBundleTable::Load(Action<bool> end) {
    // Added before the check, so that a call during a download shares its result and starts no
    // second one.
    endAction += std::move(end);
    if (wwwLoader.nowLoading()) return;
    onLoadStart();
    wwwLoader.LoadCacheBusting(assetBundleTableURL(), {this, &AssetBundleTable::OnDownloaded});
}

void AssetBundleTable::OnDownloaded(const Shared<HttpRequest>& www) {
    if (!www)
        return LoadEnd({}, Format("WWW error url:{0} error:{1}", assetBundleTableURL(), wwwLoader.errorMessage()));
    // A byte order mark is not part of JSON, so it is taken off before parsing.
    auto data = JsonUtil::FromJson<TableData>(Util::RemoveUTF8BOM(www->Body()), false);
    LoadEnd(std::move(data), data ? "" : Format("アセットバンドルテーブルが異常。url:{0}", assetBundleTableURL()));
}

void AssetBundleTable::LoadFromTableData(const TableData& data) {
    Stop();
    LoadEnd(data, "");
}

void AssetBundleTable::LoadEnd(std::optional<TableData> data, const std::string& message) {
    const bool success = data.has_value();
    if (success) {
        Forget();
        Log::Info("AssetBundleTableLoadEnd");
        tableData = std::move(data);
        for (auto& file : tableData->table) {
            totalFileSize += file.size;
            // This keeps the address of an element, so the vector must not change afterwards. If a
            // path occurs twice, the last entry wins, though both sizes are in the total.
            fileDataMap[file.assetPath] = &file;
        }
    } else {
        Log::Warning("AssetBundleTable LoadFailure message:{0}", message);
        errorMessage = message;
    }
    wwwLoader.Clear();
    // After a failure the waiting actions stay, and a later table runs them.
    if (success) std::exchange(readyAction, {})();
    onLoadEnd(success);
    // Emptied before the call, so that an action which calls Load again is kept for the new
    // download.
    std::exchange(endAction, {})(success);
}

void AssetBundleTable::Forget() {
    fileDataMap.clear();
    tableData.reset();
    totalFileSize = 0;
    errorMessage.clear();
}

void AssetBundleTable::Clear() {
    // Unlike Stop, this also drops those who wait for a table, without calling them.
    readyAction.Clear();
    Stop();
    Forget();
}

// Those who wait for a table (WaitReady) go on waiting.
void AssetBundleTable::Stop() {
    bool wasLoading = wwwLoader.nowLoading();
    wwwLoader.Clear();
    endAction.Clear();
    // Gives the onLoadStart of the broken download its end. The end actions of its callers are
    // dropped without a call.
    if (wasLoading) onLoadEnd(false);
}

void AssetBundleTable::WaitReady(Action<> action) {
    // An older table is enough, even while a new one is loading.
    if (isReady()) return action();
    Log::Info("Wait for Loading AssetBundleTable...");
    readyAction += std::move(action);
}

std::string AssetBundleTable::assetBundleTableURL() const {
    return AssetPathUtil::Combine({containerFactory.assetBundleDirectoryURL, "assetbundletable.txt"});
}

std::string AssetBundleTable::GetAssetBundleURL(const FileData& file) const {
    return AssetPathUtil::Combine({containerFactory.assetBundleDirectoryURL, file.fileName});
}

int64_t AssetBundleTable::maximumAvailableStorageSpace() const {
    // -5 becomes -1 and 0 stays 0; without a table it is -1 too.
    return tableData ? std::max(int64_t(-1), tableData->maximumAvailableStorageSpace) : -1;
}

const AssetBundleTable::FileData* AssetBundleTable::GetFileDataFromAssetPath(const std::string& path) const {
    auto found = fileDataMap.find(path);
    return found == fileDataMap.end() ? nullptr : found->second;
}

const AssetBundleTable::FileData* AssetBundleTable::GetFileDataAt(int index) const {
    if (!tableData) return nullptr;
    Log::Assert(index >= 0 && index < tableSize());
    return &tableData->table[size_t(index)];
}

} // namespace Kesh::Asset
