/*
 * Builds bundles in memory, serves them through HttpStandIn and loads them by way of the asset
 * layer. Add changes only the table and the bytes held here; Serve publishes both, so it has to
 * follow Add. Start then begins a run on the cache folder, and FillCache or Load fetches from it.
 * Calling Start again acts as the next run, with the same folder.
 */
#include "assets/BundleTest.h"

#include "framework/asset/container/AssetPathUtil.h"
#include "harness/Patience.h"

#include <zlib.h>

void BundleTest::SetUp() {
    SceneTest::SetUp();
    files->files["AssetResourceSetting.json"] = R"({"android": {"mapping": "AssetBundle"}})";
}

void BundleTest::TearDown() {
    caching = nullptr;
    AssetResource::Clear();
    HttpStandIn::Clear();
    BundleCache::Open("");
    SceneTest::TearDown();
}

void BundleTest::Add(const std::string& name, const std::string& text, std::vector<std::string> dependencies) {
    std::string path = "assets/export/" + Kesh::Asset::AssetPathUtil::ToLower(name) + "/text.txt";
    std::string bytes = Zip({{path, text}}, false), file = name + ".bundle";
    auto crc = uint32_t(crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), uInt(bytes.size())));
    // Adding a name again replaces its entry, as a new version of the bundle.
    std::erase_if(table.table, [&](auto& known) { return known.fileName == file; });
    // Halving the checksum keeps it within a positive int: 0xFFFFFFFF becomes 2147483647, without
    // a minus sign.
    table.table.push_back({file, Format("{0:d32}", int(crc >> 1)), crc, int64_t(bytes.size()),
        "/AssetBundle/" + name + "/", dependencies});
    bundles[file] = bytes;
}

void BundleTest::Serve() {
    HttpStandIn::Clear();
    HttpStandIn::Set("/assets/assetbundletable.txt", {.body = ToJson(table)});
    for (auto& [file, bytes] : bundles) HttpStandIn::Set("/assets/" + file, {.body = bytes});
}

bool BundleTest::Start() {
    Background::Deliver(); // the last run had written everything
    BundleCache::Open(folder.path / "cache");
    AssetResource::Clear();
    AssetResource::overrideURL = address;
    // Stays empty until the answer comes, which tells a failure from no answer yet.
    std::optional<bool> ready;
    AssetResource::Initialize(nullptr, {this, [&](bool success) { ready = success; }});
    EXPECT_TRUE(WaitUntil([&] { return ready.has_value(); }));
    return ready == true;
}

BundleTest::Caching::DownloadStatus BundleTest::FillCache() {
    std::optional<Caching::DownloadStatus> end;
    caching = AssetResource::MakeAssetBundleCaching();
    // The download starts from within the callback, since the list has to be complete first.
    caching->CollectDownloadList({this, [&] { caching->StartDownload({this, [&](auto status) { end = status; }}); }});
    EXPECT_TRUE(WaitUntil([&] { return end.has_value(); }));
    return end.value_or(Caching::DownloadStatus::LoadFailure);
}

std::string BundleTest::Load(const std::string& name) {
    auto holder = AssetResource::MakeAssetHolder();
    std::string path = "/Archive/" + name + "/text.txt", result = "never loaded";
    holder->AddLoadAsset(path);
    holder->StartLoadAsset({this, [&] { result = holder->GetString(path).value_or("no text"); }});
    // An error of the loader ends the wait too; the result then stays "never loaded", while "no
    // text" means that loading ended without a string.
    WaitUntil([&] { return !holder->nowLoading() || AssetResource::containerLoader().isError(); });
    return result;
}

bool BundleTest::WaitUntil(const std::function<bool()>& reached) {
    return WaitFor(reached, [] {
        Step(0.001f);
        if (!HttpStandIn::IsUsed()) RestAMoment();
    });
}
