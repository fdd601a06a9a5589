#pragma once
#include "engine/net/HttpStandIn.h"
#include "engine/storage/BundleCache.h"
#include "framework/asset/AssetResource.h"
#include "framework/asset/AssetResourceManager.h"
#include "harness/Files.h"
#include "harness/SceneTest.h"

// A content host with bundles, and a device that downloads them into an empty cache.
struct BundleTest : SceneTest {
    using AssetResource = Kesh::Asset::AssetResource;
    using Caching = Kesh::Asset::AssetBundleCaching;
    using Table = Kesh::Asset::AssetBundleTable;

    void SetUp() override;
    void TearDown() override;

    // One with a text, as "/Archive/NAME/text.txt".
    void Add(const std::string& name, const std::string& text, std::vector<std::string> dependencies = {});
    void Serve(); // all of it, in place of the network
    bool Start(); // a new run of the game that logs in; false when the asset layer fails
    Caching::DownloadStatus FillCache();
    std::string Load(const std::string& name); // the text in the bundle, or what stands in its place

    // Steps with the real time until then.
    static bool WaitUntil(const std::function<bool()>& reached);

    TestFolder folder;
    std::string address = "http://content.example/assets";
    Table::TableData table{.buildDate = "today", .assetNameBasePath = "assets/export/", .table = {}};
    std::map<std::string, std::string> bundles; // by file name
    Shared<Caching> caching;
};
