#pragma once
#include "engine/data/Fields.h"
#include "framework/net/WWWLoader.h"

namespace Kesh::Asset {
class AssetBundleContainerFactory;

// The list of all bundles that the content host has for this client.
class AssetBundleTable : public Watched {
public:
    struct FileData {
        std::string fileName;
        std::string hash; // of its version, 32 hexadecimal digits
        uint32_t crc = 0;
        int64_t size = 0;
        std::string assetPath;                 // the container that it is
        std::vector<std::string> dependencies; // containers that it needs, with all that those need
        FIELDS(NoBase, fileName, hash, crc, size, assetPath, dependencies)
    };
    struct TableData {
        std::string buildDate;
        int64_t maximumAvailableStorageSpace = -1; // for the bundle cache; below 0 leaves its limit alone
        std::string assetNameBasePath;
        std::vector<FileData> table;
        FIELDS(NoBase, buildDate, maximumAvailableStorageSpace, assetNameBasePath, table)
        bool IsEnabled() const { return !buildDate.empty() && !assetNameBasePath.empty(); }
    };

    explicit AssetBundleTable(AssetBundleContainerFactory& factory) : containerFactory(factory) {}

    void Load(Action<bool> end);
    void LoadFromTableData(const TableData& data);
    void Clear();

    // Calls back once a table is there, which may be at once.
    void WaitReady(Action<> action);
    void RemoveReadyAction(const Action<>& action) { readyAction -= action; }

    bool isReady() const { return tableData.has_value(); }
    std::string assetBundleTableURL() const;
    std::string buildDate() const { return tableData ? tableData->buildDate : ""; }
    std::string assetNameBasePath() const { return tableData ? tableData->assetNameBasePath : ""; }
    int64_t maximumAvailableStorageSpace() const;
    int timeoutMilliseconds() const { return wwwLoader.timeoutMilliseconds; }
    void SetTimeoutMilliseconds(int milliseconds) { wwwLoader.timeoutMilliseconds = milliseconds; }
    int tableSize() const { return tableData ? int(tableData->table.size()) : 0; }

    bool ExistsAssetPath(const std::string& path) const { return fileDataMap.contains(path); }
    const FileData* GetFileDataFromAssetPath(const std::string& path) const;
    const FileData* GetFileDataAt(int index) const;
    std::string GetAssetBundleURL(const FileData& file) const;
    int64_t GetTotalFileSize() const { return totalFileSize; }
    const TableData* GetTableData() const { return tableData ? &*tableData : nullptr; }

    Event<> onLoadStart;
    Event<bool> onLoadEnd;
    std::string errorMessage; // of the last load; empty after a success

private:
    void OnDownloaded(const Shared<HttpRequest>& www);
    void LoadEnd(std::optional<TableData> data, const std::string& message);
    void Forget();
    void Stop();

    AssetBundleContainerFactory& containerFactory;
    std::optional<TableData> tableData;
    std::unordered_map<std::string, const FileData*> fileDataMap; // by container
    int64_t totalFileSize = 0;
    WWWLoader wwwLoader;
    Event<> readyAction;
    Event<bool> endAction;
};

} // namespace Kesh::Asset
