// Downloads: what is fetched and kept, and what the game does when something goes wrong.
#include "assets/BundleTest.h"
#include "engine/scene/SceneLoad.h"
#include "framework/asset/ContainerFactory.h"
#include "harness/LocalServer.h"
#include "harness/RawServer.h"

#include <atomic>
#include <csignal>
#include <gmock/gmock.h>
#include <sys/resource.h>

using Status = BundleTest::Caching::DownloadStatus;
using testing::ElementsAre;
using testing::HasSubstr;

using Bundles = BundleTest;

// With the real server, out of whose folder a file can go once the game needs it no more.
TEST_F(Bundles, OnlyWhatChangedIsFetchedAgain) {
    // The host keeps its files for the whole test, while each run of the game starts anew over the
    // same cache, so the count after each FillCache tells what that cache could not supply.
    auto host = folder.path / "host";
    std::filesystem::create_directories(host);
    auto publish = [&] {
        // The table goes out behind a byte order mark, which the game has to accept in front of
        // the JSON.
        WriteFile(host / "assetbundletable.txt", "\uFEFF" + ToJson(table));
        // Emptying the map makes a later publish write only what was added since the last one.
        // Text.bundle, removed below, therefore stays gone, and a needless request for it would
        // fail.
        for (auto& [file, bytes] : std::exchange(bundles, {})) WriteFile(host / file, bytes);
    };
    LocalServer server(host);
    address = server.address;
    for (const char* name : {"Text", "Battle", "Music"}) Add(name, std::string("first ") + name);
    publish();
    ASSERT_TRUE(Start());
    EXPECT_EQ(FillCache(), Status::Success);
    EXPECT_EQ(caching->downloadListCount(), 3);
    EXPECT_EQ(Load("Text"), "first Text");

    // The table still lists both files although the host no longer has them, so this run succeeds
    // only if nothing is asked for again.
    for (const char* name : {"Text.bundle", "Battle.bundle"}) std::filesystem::remove(host / name);
    ASSERT_TRUE(Start());
    EXPECT_EQ(FillCache(), Status::Success);
    EXPECT_EQ(caching->downloadListCount(), 0);

    Add("Battle", "second Battle");
    publish();
    ASSERT_TRUE(Start());
    EXPECT_EQ(FillCache(), Status::Success);
    // Of three listed bundles only Battle differs from what is kept, hence 1. Text is still
    // missing on the host, so its text can only come from the cache.
    EXPECT_EQ(caching->downloadListCount(), 1);
    EXPECT_EQ(Load("Text"), "first Text");
    EXPECT_EQ(Load("Battle"), "second Battle");
}

TEST_F(Bundles, ScreensLoadWithAllThatTheyNeed) {
    // The holder below asks for the scene alone. The text in Common becomes readable through the
    // dependency that Scenes names, without a request of its own.
    Add("Common", "shared");
    Add("Scenes", "", {"/AssetBundle/Common/"});
    // Puts an archive with a scene under the file name that Add used. The checksum taken from the
    // earlier archive would not fit this one, which is why it is set to 0 next.
    bundles["Scenes.bundle"] = Zip({{"assets/export/Scenes/HomeTopScene.scene", R"({"name": "HomeTopScene"})"}});
    table.table.back().crc = 0; // not compared
    Serve();
    ASSERT_TRUE(Start());
    auto holder = AssetResource::MakeAssetHolder();
    holder->AddLoadAsset("/Archive/Scenes/HomeTopScene");
    holder->StartLoadAsset(nullptr);
    ASSERT_TRUE(WaitUntil([&] { return !holder->nowLoading(); }));
    // The bundle's part of a path is matched by case, so COMMON finds nothing, while a file inside
    // a bundle is found whatever its case, so TEXT.txt gives the text of text.txt.
    EXPECT_EQ(holder->GetString("/Archive/COMMON/text.txt"), std::nullopt);
    EXPECT_EQ(holder->GetString("/Archive/Common/TEXT.txt"), "shared");
    auto scene = holder->LoadSceneAsync("/Archive/Scenes/HomeTopScene", false);
    ASSERT_TRUE(WaitUntil([&] { return scene->IsDone(); }));
    EXPECT_EQ(SceneLoad::ActiveName(), "HomeTopScene");
}

// The album shows every unit of the game, and each has a bundle of its own.
TEST_F(Bundles, HundredsTakeAFewFrames) {
    constexpr int count = 200;
    for (int i = 0; i < count; ++i) Add("Unit" + std::to_string(i), std::string(30'000, 'x'));
    Serve();
    ASSERT_TRUE(Start());
    const auto start = Clock::FrameNumber();
    EXPECT_EQ(FillCache(), Status::Success);
    // 200 bundles in under 50 frames means more than four a frame on average, so a download that
    // handled one bundle per frame would fail here.
    EXPECT_LT(Clock::FrameNumber() - start, 50u);
    auto holder = AssetResource::MakeAssetHolder();
    std::vector<std::string> order;
    AssetResource::containerLoader().onLoadEnd += {this, [&](auto, auto& path) { order.push_back(path); }};
    // The number is the urgency and rises with i, so Unit199 has to be loaded first and Unit0
    // last, the reverse of the order in which they are added.
    for (int i = 0; i < count; ++i) holder->AddLoadAsset(Format("/Archive/Unit{0}/text.txt", i), i);
    holder->StartLoadAsset(nullptr);
    // StartLoadAsset only queues the work. The first step may finish part of it, and after six
    // steps in all the 200 containers have to be there.
    EXPECT_TRUE(order.empty());
    Step();
    EXPECT_TRUE(holder->nowLoading()) << "a frame that reads everything would be a long one";
    for (int i = 0; i < 5; ++i) Step();
    EXPECT_FALSE(holder->nowLoading());
    ASSERT_EQ(order.size(), size_t(count));
    EXPECT_EQ(order.front(), "/AssetBundle/Unit199/");
    EXPECT_EQ(order.back(), "/AssetBundle/Unit0/");
}

// ---- the table
TEST_F(Bundles, WithoutATableTheLayerSaysSo) {
    EXPECT_FALSE(Start()) << "there is no host";
    // After a failed start there is no caching object at all, so a caller has to be ready for
    // null.
    EXPECT_EQ(AssetResource::MakeAssetBundleCaching(), nullptr);
    HttpStandIn::Set("/assets/assetbundletable.txt", {.body = "<html>busy</html>"});
    EXPECT_FALSE(Start());
    files->files["AssetResourceSetting.json"] = "{";
    EXPECT_FALSE(Start());
    files->files["AssetResourceSetting.json"] = "{}";
    Serve();
    EXPECT_TRUE(Start()) << "a later login can go well";
    Errors();
}

// Loads the table three times with one waiting callback: the first try fails, the other two
// succeed. The expected calls are 0, 1 and 1, so a failure leaves the callback waiting and a
// second success does not call it again.
TEST_F(Bundles, WhoWaitsForTheTableIsCalledOnceItIsThere) {
    int calls = 0;
    ASSERT_FALSE(Start());
    auto& bundles = AssetResource::containerFactory().assetBundleContainerFactory;
    // Start has failed, so the test gives the factory its address by hand and drives the table
    // directly.
    bundles.assetBundleDirectoryURL = address;
    bundles.assetBundleTable.WaitReady({this, [&] { ++calls; }});
    for (bool works : {false, true, true}) {
        if (works) Serve();
        std::optional<bool> end;
        bundles.assetBundleTable.Load({this, [&](bool success) { end = success; }});
        WaitUntil([&] { return end.has_value(); });
        EXPECT_EQ(end, works);
        // works is compared as a number, 0 or 1. In the third round it is still 1, which is what
        // shows that the callback ran only once.
        EXPECT_EQ(calls, works);
    }
    Errors();
}

TEST_F(Bundles, NoNameOfTheTableLeadsOutOfTheCache) {
    Add("Text", "inside");
    table.table.back().fileName = "../x";
    Serve();
    // Seen from /assets/, the name ../x leads to /x. Serving the bundle there lets the download
    // succeed, so the test is about where the file is kept and not about a failed request.
    HttpStandIn::Set("/x", {.body = bundles["Text.bundle"]});
    ASSERT_TRUE(Start());
    EXPECT_EQ(FillCache(), Status::Success);
    EXPECT_EQ(Load("Text"), "inside");
    // The only entry beside the test's files may be the cache folder. A file written under the
    // name from the table would land next to it and make this 2.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path / "cache"), {}), 1);
}

// ---- faults of the host and the line
enum class Fault { none, missing, wrongChecksum, cut, stall };

// A host whose answers for one bundle go wrong.
static bool Answer(const RawServer::Send& send, const std::string& bytes, Fault fault) {
    std::string part = RawServer::Whole("200 OK", bytes);
    // Runs for each fault, even where part is not used, so the whole answer must have at least 50
    // bytes: the size is unsigned and would wrap around below that.
    part.resize(part.size() - 50);
    switch (fault) {
    case Fault::none: send(RawServer::Whole("200 OK", bytes)); return true;
    case Fault::missing: send(RawServer::Whole("404 Not Found", "")); return true;
    // The body keeps its length, so only the comparison of checksums can tell that it is wrong.
    case Fault::wrongChecksum: send(RawServer::Whole("200 OK", std::string(bytes.size(), 'x'))); return true;
    case Fault::cut: send(part); return false;
    case Fault::stall: send(part); return true;
    }
    return false;
}

TEST_F(Bundles, AFailedBundleWaitsForThePlayerAndTheOthersStayUsable) {
    Add("Text", "whole");
    Add("Battle", "battle");
    // Atomic because the test changes it while the server's handler may be reading it on another
    // thread.
    std::atomic<Fault> fault = Fault::none;
    RawServer server([&, table = ToJson(table)](const std::string& request, auto& send) {
        // The table and Text always arrive whole; only Battle carries the fault. The table is
        // captured as finished JSON, so later changes to the fixture's table do not reach the
        // server.
        if (request.find("assetbundletable") != request.npos) return Answer(send, table, Fault::none);
        const bool isText = request.find("Text") != request.npos;
        return Answer(send, bundles.at(isText ? "Text.bundle" : "Battle.bundle"), isText ? Fault::none : fault.load());
    });
    address = server.Url("");
    std::string reported;
    Shared<Kesh::Asset::AssetHolder> leaving;
    auto& loader = AssetResource::containerLoader();
    // Where the player gives up, this clears the holder from inside the loader's own error event.
    // The loader has to survive that and still call the handler added after it.
    loader.onLoadError += Action(this, [&](auto&, auto&) {
        if (leaving) leaving->Clear();
    });
    loader.onLoadError += {this, [&](auto& path, auto& message) { reported = path + " " + message; }};

    struct Case {
        Fault fault;
        const char* reason;
        bool triesAgain;
    } cases[] = {{Fault::missing, "404", true}, {Fault::wrongChecksum, "checksum", false}, {Fault::cut, "closed", true},
        {Fault::stall, "Progress Error 3", false}};
    for (auto& [kind, reason, triesAgain] : cases) {
        SCOPED_TRACE(reason);
        // Without this, a case after a successful retry would find Battle in the cache and never
        // meet its fault.
        std::filesystem::remove_all(folder.path / "cache");
        fault = kind;
        ASSERT_TRUE(Start());
        // Loading Text beforehand puts it in the cache, so the other holder's wait further down
        // cannot be blamed on the network.
        EXPECT_EQ(Load("Text"), "whole");
        auto holder = AssetResource::MakeAssetHolder(), other = AssetResource::MakeAssetHolder();
        std::string loaded;
        holder->AddLoadAsset("/Archive/Battle/text.txt");
        holder->StartLoadAsset({this, [&] { loaded = *holder->GetString("/Archive/Battle/text.txt"); }});
        other->AddLoadAsset("/Archive/Text/text.txt");
        other->StartLoadAsset(nullptr);
        reported.clear();
        // Null means that the failure is answered with Retry; otherwise the error handler clears
        // this holder and nobody wants Battle any more.
        leaving = triesAgain ? nullptr : holder;
        while (kind == Fault::stall && reported.empty()) Step(1);
        ASSERT_TRUE(WaitUntil([&] { return !reported.empty(); }));
        EXPECT_THAT(reported, AllOf(HasSubstr("/AssetBundle/Battle/"), HasSubstr(reason)));
        // An error halts the whole queue: even a bundle that is whole on the device waits until
        // somebody retries or gives up.
        EXPECT_TRUE(other->nowLoading());

        fault = Fault::none;
        if (triesAgain) loader.Retry();
        EXPECT_TRUE(WaitUntil([&] { return !holder->nowLoading() && !other->nowLoading(); }));
        // A cleared holder is not called back, so loaded stays empty in the cases without a retry.
        EXPECT_EQ(loaded, triesAgain ? "battle" : "");
        EXPECT_EQ(other->GetString("/Archive/Text/text.txt"), "whole");
    }
    EXPECT_THAT(Errors(), Each(HasSubstr("LoadFailure")));
}

// The host has new versions of all while somebody plays, and for a moment no table that tells of them.
TEST_F(Bundles, ANewerVersionComesWithTheNextTry) {
    const std::string text = "/Archive/Text/text.txt", battle = "/Archive/Battle/text.txt";
    const auto publish = [&](const std::string& number) {
        for (const char* name : {"Text", "Battle"}) Add(name, number);
        Serve();
    };
    publish("first");
    ASSERT_TRUE(Start());
    const auto used = AssetResource::MakeAssetHolder(), next = AssetResource::MakeAssetHolder();
    used->AddLoadAsset(text);
    used->StartLoadAsset(nullptr);
    ASSERT_TRUE(WaitUntil([&] { return !used->nowLoading(); }));

    // The running game still has the first table, while the host now offers other bytes for
    // Battle. The load has to fail until a retry brings the new table.
    publish("second");
    next->AddLoadAsset(battle);
    next->StartLoadAsset(nullptr);
    auto& loader = AssetResource::containerLoader();
    // Each retry meets another host: first status 503, then a table that is no valid JSON, then a
    // sound one. The first two have to lead back to the error state instead of ending the load.
    for (const HttpStandIn::Answer& answer : {HttpStandIn::Answer{.status = 503}, {.body = "{"}, {}}) {
        ASSERT_TRUE(WaitUntil([&] { return loader.isError(); }));
        EXPECT_EQ(used->GetString(text), "first");
        // An answer left at its defaults, status 200 without a body, stands for a host that is
        // well again, and calls Serve in place of setting that answer.
        if (answer.status == 200 && answer.body.empty())
            Serve();
        else
            HttpStandIn::Set("/assets/assetbundletable.txt", answer);
        loader.Retry();
    }
    ASSERT_TRUE(WaitUntil([&] { return !next->nowLoading(); }));
    EXPECT_EQ(next->GetString(battle), "second");
    // A new table does not touch what is already loaded: the holder in use keeps its first text
    // although Battle came in its second version.
    EXPECT_EQ(used->GetString(text), "first");
    Errors();
}

TEST_F(Bundles, OnlySmallOnesComeTogether) {
    for (auto [size, together] : {std::pair{1'000, 16}, {300'000, 4}, {5'000'000, 1}}) {
        SCOPED_TRACE(size);
        // The text differs in each round, so bundles cached in the round before do not count as
        // current and all 20 are fetched again.
        for (int i = 0; i < 20; ++i) Add("Unit" + std::to_string(i), std::to_string(size));
        // Only the size in the table changes and the bodies stay tiny, so the number of requests
        // at a time has to follow from what the table says.
        for (auto& file : table.table) file.size = size;
        Serve();
        int asked = 0;
        // The handlers refer to entries of bundles, so the map must keep them for as long as
        // requests can arrive.
        for (auto& [file, bytes] : bundles)
            HttpStandIn::Set("/assets/" + file, [&](auto&) { return ++asked, HttpStandIn::Answer{.body = bytes}; });
        ASSERT_TRUE(Start());
        caching = AssetResource::MakeAssetBundleCaching();
        caching->CollectDownloadList({this, [&] {
                                          caching->StartDownload(nullptr);
                                          // Read before any further step, so it counts just the
                                          // requests sent at once: 16 of the 20 small ones, 4 of
                                          // the medium ones, 1 of the large ones.
                                          EXPECT_EQ(asked, together);
                                      }});
        EXPECT_TRUE(WaitUntil([&] { return asked == 20; }));
    }
}

TEST_F(Bundles, ADownloadIsGivenUpAsAWhole) {
    for (const char* name : {"Text", "Battle", "Music"}) Add(name, std::string(1000, 'x'));
    RawServer server([&, list = ToJson(table)](const std::string& request, auto& send) {
        const bool isTable = request.find("assetbundletable") != request.npos;
        // Every bundle request gets the same stalled answer, so no download can end by itself and
        // three connections stay open until Clear.
        return Answer(send, isTable ? list : bundles["Text.bundle"], isTable ? Fault::none : Fault::stall);
    });
    address = server.Url("");
    ASSERT_TRUE(Start());
    caching = AssetResource::MakeAssetBundleCaching();
    caching->CollectDownloadList({this, [&] { caching->StartDownload(nullptr); }});
    EXPECT_TRUE(WaitUntil([&] { return server.Open() == 3; }));
    // The bundles are nearly equal in size, so a gauge that counted only two of them would stop
    // near 0.67. Passing 0.9 needs the unfinished bytes of all three.
    EXPECT_TRUE(WaitUntil([&] { return caching->progress() > 0.9f; })) << "the gauge tells of all three";
    caching->Clear();
    EXPECT_TRUE(WaitUntil([&] { return server.Open() == 0; }));
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("Dispose")));
}

TEST_F(Bundles, ADeadLineIsWaitedForOnce) {
    for (const char* name : {"Text", "Battle", "Music"}) Add(name, name);
    Serve();
    std::map<std::string, int> asked;
    // Each file's first request takes 1000 frames and each later one a single frame, so only
    // asking again can get the download through within 45 steps.
    for (auto& [file, bytes] : bundles)
        HttpStandIn::Set("/assets/" + file,
            [&](auto&) { return HttpStandIn::Answer{.body = bytes, .frames = ++asked[file] == 1 ? 1000 : 1}; });
    ASSERT_TRUE(Start());
    std::optional<Status> end;
    caching = AssetResource::MakeAssetBundleCaching();
    caching->CollectDownloadList({this, [&] { caching->StartDownload({this, [&](auto status) { end = status; }}); }});
    for (int second = 0; second < 45; ++second) Step(1);
    EXPECT_EQ(end, Status::Success);
    // Three requests hang, yet one error is logged: the silence is noticed once for all of them
    // and not once per bundle.
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("Progress Error")));
}

TEST_F(Bundles, ABundleInTroubleCostsTheOthersNothing) {
    for (const char* name : {"Text", "Battle", "Music"}) Add(name, std::string(1000, *name));
    // In the first case Music comes after 5 frames, Battle after 25 and Text after 40. The longest
    // gap without an arrival is 20 frames, which must not count as a dead line although Text alone
    // waits 40. In the last case Music fails while Text is still coming, and is fetched again
    // without an error.
    const struct {
        const char* trouble;
        std::map<std::string, HttpStandIn::Answer> first; // what comes to who asks for the first time
        size_t errors;
    } cases[] = {
        {"one stands still while others move", {{"Text.bundle", {.frames = 40}}, {"Battle.bundle", {.frames = 25}}}, 0},
        {"one never comes", {{"Text.bundle", {.status = 503, .frames = 1000}}}, 1},
        {"one has failed before its turn", {{"Text.bundle", {.frames = 9}}, {"Music.bundle", {.status = 503}}}, 0}};
    for (auto& [trouble, first, errors] : cases) {
        SCOPED_TRACE(trouble);
        std::filesystem::remove_all(folder.path / "cache");
        Serve();
        for (auto& [file, answer] : first)
            HttpStandIn::Set("/assets/" + file, [&, isFirst = true](auto&) mutable {
                auto given = std::exchange(isFirst, false) ? answer : HttpStandIn::Answer{.frames = 5};
                given.body = bundles[file];
                return given;
            });
        ASSERT_TRUE(Start());
        std::optional<Status> end;
        caching = AssetResource::MakeAssetBundleCaching();
        caching->CollectDownloadList(
            {this, [&] { caching->StartDownload({this, [&](auto status) { end = status; }}); }});
        float reached = 0;
        for (int second = 0; second < 50; ++second) {
            Step(1);
            // Starting a bundle again throws away the bytes that came before, but the gauge must
            // not fall for it, so each value is held against the one before.
            EXPECT_GE(caching->progress(), reached) << "the gauge goes back";
            reached = caching->progress();
        }
        EXPECT_EQ(end, Status::Success);
        EXPECT_THAT(Errors(), testing::SizeIs(errors));
    }
}

TEST_F(Bundles, ABundleIsTriedThreeTimes) {
    Add("Text", "text");
    Add("Battle", "battle");
    Serve();
    int tries = 0, healthyFrom = 3;
    HttpStandIn::Set("/assets/Battle.bundle", [&](auto&) {
        return ++tries < healthyFrom ? HttpStandIn::Answer{.status = 503}
                                     : HttpStandIn::Answer{.body = bundles["Battle.bundle"]};
    });
    ASSERT_TRUE(Start());
    // Battle fails on tries 1 to 4: once ahead of its turn, which is not logged, then three times
    // in its turn, which gives the three errors and ends this download. Try 5, in the second
    // FillCache, succeeds.
    healthyFrom = 5; // it fails once before its turn
    EXPECT_EQ(FillCache(), Status::LoadFailure);
    EXPECT_THAT(caching->errorMessage(), HasSubstr("503"));
    // After the failure the gauge counts Text alone, with nothing for the bundle that never came.
    EXPECT_FLOAT_EQ(
        caching->progress(), float(bundles["Text.bundle"].size()) / float(caching->downloadListTotalSize()));
    EXPECT_EQ(FillCache(), Status::Success);
    EXPECT_EQ(tries, 5);
    EXPECT_EQ(caching->downloadListCount(), 1) << "the first one stays";
    EXPECT_THAT(Errors(), testing::SizeIs(3));
}

// ---- faults of the device
TEST_F(Bundles, WithoutRoomTheDownloadFailsAndTheGameLoadsAllTheSame) {
    for (const char* name : {"Text", "Battle"}) Add(name, std::string(10'000, *name));
    // Each text has 10,000 bytes, so one bundle fits into 15,000 and two do not.
    table.maximumAvailableStorageSpace = 15'000;
    Serve();
    ASSERT_TRUE(Start());
    EXPECT_EQ(FillCache(), Status::CachingFailure);
    EXPECT_THAT(caching->errorMessage(), HasSubstr("Caching Failure url:"));
    EXPECT_EQ(Load("Battle"), std::string(10'000, 'B'));
    EXPECT_THAT(Errors(), testing::SizeIs(3));
}

TEST_F(Bundles, AFullDiskLosesNoWholeBundle) {
    Add("Text", "small");
    Add("Battle", std::string(10'000, 'B'));
    Serve();
    ASSERT_TRUE(Start());
    rlimit usual, full;
    getrlimit(RLIMIT_FSIZE, &usual);
    // Only the soft limit is lowered. The hard one stays, so the process can raise the soft one
    // again afterwards.
    full = {5'000, usual.rlim_max}; // no file can become larger
    // Writing past the limit raises SIGXFSZ, which would end the process. Ignored, it turns into a
    // failed write that the cache can report. Until both are put back only EXPECT is used, as a
    // failing ASSERT would return and leave them changed.
    auto before = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    EXPECT_EQ(FillCache(), Status::CachingFailure);
    EXPECT_THAT(caching->errorMessage(), HasSubstr("Caching Failure url:"));
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, before);

    ASSERT_TRUE(Start());
    EXPECT_EQ(FillCache(), Status::Success);
    // Text was written whole under the limit and is still good, so only Battle has to come again.
    EXPECT_EQ(caching->downloadListCount(), 1);
    EXPECT_THAT(Errors(), testing::SizeIs(3));
}

TEST_F(Bundles, AKilledDownloadGoesOnWhereItStood) {
    constexpr int count = 60;
    auto name = [](int i) { return "Large" + std::to_string(i); };
    for (int i = 0; i < count; ++i) Add(name(i), std::string(1'000'000, char('A' + i)));
    Serve();
    ASSERT_TRUE(Start());
    caching = AssetResource::MakeAssetBundleCaching();
    caching->CollectDownloadList({this, [&] { caching->StartDownload(nullptr); }});
    // Round 0 takes 20 steps, to get some bundles onto the disk, and each later round takes one.
    auto play = [](int round) {
        for (int i = 0; i < (round == 0 ? 20 : 1); ++i) Step();
    };
    RunAndKill(play, 10);

    ASSERT_TRUE(Start());
    EXPECT_EQ(FillCache(), Status::Success);
    EXPECT_LT(caching->downloadListCount(), count) << "the whole ones stay";
    EXPECT_GT(caching->downloadListCount(), 0) << "the download was over before the kill";
    // Each bundle has a letter of its own, up to code 124 for the last. A half-written or mixed-up
    // file that was taken for a whole one would show here.
    for (int i = 0; i < count; ++i) EXPECT_EQ(Load(name(i)), std::string(1'000'000, char('A' + i)));
}
