// How long the game takes to download its bundles and to load assets out of them, against the least that it can take:
// the same addresses fetched by curl, and the same files read and decoded alone.
#include "Program.h"
#include "engine/app/GameLoop.h"
#include "engine/core/Report.h"
#include "engine/draw/Sprite.h"
#include "engine/storage/BundleCache.h"
#include "engine/time/Clock.h"
#include "framework/asset/AssetResource.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <random>
#include <sstream>
#include <unistd.h>
#include <zip.h>
#include <zlib.h>

namespace fs = std::filesystem;
using Kesh::Asset::AssetBundleCaching;
using Kesh::Asset::AssetBundleTable;
using Kesh::Asset::AssetResource;
using Setting = Kesh::Asset::AssetResourceSetting;

namespace {
// In bytes that is 1000 × 20,000 = 20 MB in small bundles and 20 × 5,000,000 = 100 MB in large
// ones, besides 50 × 10 = 500 pictures for the loading.
constexpr int smallBundles = 1000, largeBundles = 20, pictureBundles = 50, picturesInEach = 10;
constexpr size_t smallSize = 20'000, largeSize = 5'000'000;
// An odd number has a true middle: of 7 sorted times, Median takes the one at index 3. With
// BRIEFLY set there is a single round.
const int rounds = Enough(7);

// A file that can't be opened gives an empty string, just as an empty one does.
std::string ReadFile(const fs::path& path) {
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return std::move(bytes).str();
}

// ---- what the content host serves
std::minstd_rand random;

// The generator is never seeded, so each run makes the same bytes, as long as the order of the
// calls stays the same.
std::string Noise(size_t size) {
    std::string bytes(size, '\0');
    for (char& byte : bytes) byte = char(random() >> 8);
    return bytes;
}

std::string Icon() { // of 96 x 96, soft and coloured like those of the game
    Picture picture(96, 96);
    uint32_t color = random() & 0xffffff;
    for (int y = 0; y < 96; ++y)
        for (int x = 0; x < 96; ++x) picture.Row(y)[x] = 0xff000000 | (color + uint32_t(x * y / 24) * 0x010101);
    // The grey that is added grows to 95 * 95 / 24 = 376 in the far corner, so channels carry into
    // each other. What spills over the 24 bits of colour lands in the top byte, which the OR fills
    // anyway: every pixel stays opaque.
    return picture.ToPng();
}

// Add every bundle first, then Start: only Start writes the table, and the address is empty until
// then.
struct Host {
    fs::path folder;
    std::string address;
    AssetBundleTable::TableData table{.buildDate = "today", .assetNameBasePath = "assets/export/", .table = {}};
    std::optional<Program> server = {};

    void Add(const std::string& name, const std::map<std::string, std::string>& files) {
        fs::path file = folder / (name + ".bundle");
        zip_t* zip = zip_open(file.c_str(), ZIP_CREATE, nullptr);
        for (auto& [path, bytes] : files) {
            std::string inBundle = table.assetNameBasePath + name + "/" + path;
            // The last 0 of zip_source_buffer leaves the bytes with the caller. libzip keeps only
            // a pointer to them, so the map must live, unchanged, until zip_close.
            auto index = zip_file_add(zip, inBundle.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
            zip_set_file_compression(zip, zip_uint64_t(index), ZIP_CM_STORE, 0);
        }
        // Only now does libzip read the buffers and write the archive, so the file can't be read
        // back any earlier.
        Check(zip_close(zip) == 0, "a bundle can't be written");
        std::string bytes = ReadFile(file);
        // The checksum and the size are those of the whole archive, not of the files in it. The
        // hash is the same number padded to 32 hex digits: 0x1234abcd becomes 24 zeros and then
        // 1234abcd.
        auto crc = uint32_t(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
        table.table.push_back({.fileName = file.filename(),
            .hash = fmt::format("{:032x}", crc),
            .crc = crc,
            .size = int64_t(bytes.size()),
            .assetPath = "/AssetBundle/" + name + "/",
            .dependencies = {}});
    }

    void Start() {
        // The stream is a temporary: it closes at the end of this statement, so the table is
        // complete on the disk before the server starts.
        std::ofstream(folder / "assetbundletable.txt") << ToJson(table);
        // Port 0 lets the system pick a free one, so the address has to come from what the server
        // prints.
        server.emplace(std::vector<std::string>{Program::Folder() / "localserver", "--port", "0", "--content", folder});
        address = server->LineWith("http://");
    }
};

// ---- the game, with frames that follow each other without a pause
void StepUntil(const std::function<bool()>& isOver) {
    // Now() counts milliseconds and a frame wants seconds, hence the division. The condition is
    // asked before each frame, so none runs if it holds already.
    for (double last = Now(); !isOver();) {
        const double now = Now();
        GameLoop::Frame(float(now - std::exchange(last, now)) / 1000);
    }
}

// Both measurements call this before each round and outside of TimeOf, so fetching and reading the
// table is not part of their figures.
void Begin(const Host& host, const fs::path& cache) {
    BundleCache::Open(cache);
    AssetResource::Clear();
    AssetResource::overrideURL = host.address;
    Watched here;
    bool isOver = false;
    AssetResource::Initialize(Setting::MakeFromMappingParam({}), {&here, [&](bool) { isOver = true; }});
    // The callback writes to a local variable, so this function must not return before it has been
    // called.
    StepUntil([&] { return isOver; });
    Check(AssetResource::isInitialized(), "the bundle table can't be read");
}

void FillCache(const Host& host, const fs::path& cache) {
    auto caching = AssetResource::MakeAssetBundleCaching();
    // It begins as a failure, so that only a reported success gets past the check below.
    auto status = AssetBundleCaching::DownloadStatus::LoadFailure;
    Watched here;
    bool isOver = false;
    // The download can start only when the list is complete, hence from within the callback. Both
    // steps, and the waiting for the files, are inside the time that MeasureDownload takes.
    caching->CollectDownloadList(Action(&here, [&] {
        caching->StartDownload(Action(&here, [&](auto end) {
            status = end;
            isOver = true;
        }));
    }));
    StepUntil([&] { return isOver; });
    Check(status == AssetBundleCaching::DownloadStatus::Success, caching->errorMessage());
    auto isWritten = [](auto& file) { return file.path().extension() != ".part"; };
    // Success may be reported while files are still being written under names that end in .part.
    // So this waits until the folder has as many finished files as the table has rows, 1020 for
    // the download. Files left from an earlier round would count too, which is why MeasureDownload
    // removes the folder first.
    while (size_t(std::ranges::count_if(fs::directory_iterator(cache), isWritten)) < host.table.table.size())
        usleep(100);
}

// ---- the two measurements, with the same files again and again
void MeasureDownload(const fs::path& folder, Results& results) {
    Host host{folder / "host", ""};
    fs::create_directories(host.folder);
    for (int i = 0; i < smallBundles; ++i) host.Add(fmt::format("small{}", i), {{"data.txt", Noise(smallSize)}});
    for (int i = 0; i < largeBundles; ++i) host.Add(fmt::format("large{}", i), {{"data.txt", Noise(largeSize)}});
    host.Start();
    {
        // The block closes the list before curl reads it.
        std::ofstream list(folder / "list");
        for (auto& file : host.table.table)
            list << "url = \"" << host.address << "/" << file.fileName << "\"\noutput = \""
                 << (folder / "curl" / file.fileName).string() << "\"\n";
    }
    // With --fail, a reply such as 404 ends in an exit code other than 0, which the check of
    // std::system notices.
    std::string curl = fmt::format("curl --silent --fail --config '{}'", (folder / "list").string());
    std::vector<double> curlTimes, gameTimes, ratios;
    for (int i = 0; i < rounds; ++i) {
        for (const char* name : {"curl", "cache"}) fs::remove_all(folder / name);
        // curl doesn't create the folders of its outputs by itself.
        fs::create_directories(folder / "curl");
        curlTimes.push_back(TimeOf([&] { Check(std::system(curl.c_str()) == 0, "curl failed"); }));
        Begin(host, folder / "cache");
        gameTimes.push_back(TimeOf([&] { FillCache(host, folder / "cache"); }));
        // Each ratio compares two neighbouring runs, so a slow spell of the machine weighs on
        // both. The median of these need not equal the ratio of the two medians.
        ratios.push_back(gameTimes.back() / curlTimes.back());
    }
    results["curl_ms"] = Median(curlTimes);
    results["download_ms"] = Median(gameTimes);
    results["curl_ratio"] = Median(ratios);
}

void MeasureLoad(const fs::path& folder, Results& results) {
    Host host{folder / "icons", ""};
    fs::create_directories(host.folder);
    fs::create_directories(folder / "plain");
    std::vector<std::string> paths;
    std::vector<fs::path> files;
    for (int i = 0; i < pictureBundles; ++i) {
        std::map<std::string, std::string> pictures;
        for (int k = 0; k < picturesInEach; ++k) {
            std::string name = fmt::format("icon{}.png", k), icon = Icon();
            paths.push_back(fmt::format("/Archive/icons{}/{}", i, name));
            // The number of the bundle keeps equal names apart. Paths and files run in step: for
            // bundle 3 and picture 7, both at index 37, they are /Archive/icons3/icon7.png and
            // plain/3_icon7.png, with the same bytes.
            files.push_back(folder / "plain" / fmt::format("{}_{}", i, name));
            std::ofstream(files.back(), std::ios::binary) << icon;
            pictures[name] = icon;
        }
        host.Add(fmt::format("icons{}", i), pictures);
    }
    host.Start();
    Begin(host, folder / "cache");
    // The bundles are downloaded once, before the clock runs; the rounds below measure loading
    // alone.
    FillCache(host, folder / "cache");

    std::vector<double> plainTimes, gameTimes, ratios;
    for (int i = 0; i < rounds; ++i) {
        // Declared outside of the timed work, so that freeing the pictures is not measured. It is
        // cleared for the same reason before the game's turn.
        std::vector<Shared<Asset>> loaded;
        plainTimes.push_back(TimeOf([&] {
            // This is the game's own reader for sprites, so the ratio shows what bundles, holder
            // and frames add to it.
            auto& kind = *AssetKinds::Find(typeid(Sprite));
            for (auto& file : files) loaded.push_back(kind.read({file.stem(), ".png", ReadFile(file), nullptr}));
        }));
        Begin(host, folder / "cache");
        auto holder = AssetResource::MakeAssetHolder();
        loaded.clear();
        gameTimes.push_back(TimeOf([&] {
            Watched here;
            bool isOver = false;
            // All 500 are asked for before the start, so one callback tells of the end of them
            // all, and only then are the objects fetched.
            for (auto& path : paths) holder->AddLoadAsset(path);
            holder->StartLoadAsset({&here, [&] { isOver = true; }});
            StepUntil([&] { return isOver; });
            for (auto& path : paths) loaded.push_back(holder->LoadObject<Sprite>(path));
        }));
        Check(std::ranges::count(loaded, nullptr) == 0, "a picture is missing");
        ratios.push_back(gameTimes.back() / plainTimes.back());
    }
    results["plain_ms"] = Median(plainTimes);
    results["load_ms"] = Median(gameTimes);
    results["load_ratio"] = Median(ratios);
}

void Run(bool asJson) {
    Report::Listen([](Severity severity, const std::string& text) {
        if (severity != Severity::plain) Report::ToConsole(severity, text);
    });
    // mkdtemp writes the real name over the six X, so this must be a string of its own that can be
    // changed.
    std::string name = fs::temp_directory_path() / "bundles-XXXXXX";
    Check(mkdtemp(name.data()), "no folder for the files");
    GameLoop::Start("", "");
    Results results;
    bool isWell = Guard([&] {
        MeasureDownload(name, results);
        MeasureLoad(name, results);
    });
    GameLoop::End();
    fs::remove_all(name);
    // Only after the clean-up, since std::exit would skip the rest of this function.
    if (!isWell) std::exit(1);
    Print(results, asJson);
}
} // namespace

int main(int count, char** arguments) {
    Run(count > 1 && std::string_view(arguments[1]) == "--json");
}
