/*
 * Loads bundles through BundleCache from canned HTTP answers into a temporary folder, and checks
 * what is kept, opened ahead, thrown out or fetched again. Background work runs without threads
 * here unless a test turns them on, so a loaded bundle is written at the next Deliver. Restart
 * delivers and then opens the cache anew, which separates what is on disk from what a run
 * remembers. The request counter and the changed answers show whether a text came from the host or
 * from the cache.
 */
#include "engine/storage/BundleCache.h"

#include "engine/core/Background.h"
#include "engine/net/HttpStandIn.h"
#include "harness/Files.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <zlib.h>

using testing::HasSubstr;

namespace {
class BundleCacheTest : public testing::Test {
protected:
    // Threads go off first, because Restart already delivers background work.
    BundleCacheTest() {
        Background::SetThreaded(false);
        Restart();
    }
    // This body runs before the members are destroyed. The answers set by Serve capture this
    // fixture and count in it, so they must be cleared while it still exists.
    ~BundleCacheTest() override {
        BundleCache::Open("");
        HttpStandIn::Clear();
        Background::Finish();
        Background::SetThreaded(true);
    }

    void Restart() {
        Background::Deliver(); // the last run had written everything
        BundleCache::Open(folder.path / "cache");
    }

    // The content host has this bundle, and counts how often it is asked for it.
    void Serve(const std::string& path, const std::string& text) {
        // The bundle is zipped once, here, so the answer stays the same until the next Serve for
        // this path replaces it.
        HttpStandIn::Set(path, [this, bytes = Zip({{"a.txt", text}}, false)](auto&) {
            ++requests;
            return HttpStandIn::Answer{.body = bytes, .frames = 0};
        });
    }
    // Gives the error in place of the text, so one comparison covers both outcomes. A bundle that
    // did load must have a.txt, as the result of Read is used unchecked.
    static std::string TextOf(const Shared<Download<Bundle>>& download) {
        return download->Result() ? *download->Result()->Read("a.txt") : download->Error();
    }

    TestFolder folder;
    int requests = 0;
};

// Its path is the one that Serve is given: host + "a" is answered by what was set for "/assets/a".
const std::string host = "https://content.example/assets/";
const std::string one(32, '1'), two(32, '2');
} // namespace

// The texts and the counter work together: "first" after the host has changed to "second" can't be
// a new download. The requests are one for the first version, one for the second and one past the
// cache, which makes 3.
TEST_F(BundleCacheTest, FetchesEachVersionOnce) {
    Serve("/assets/battle.bundle", "first");
    EXPECT_FALSE(BundleCache::Holds(host + "battle.bundle", one));
    EXPECT_FALSE(BundleCache::MarkUsed(host + "battle.bundle", one));
    // The query is part of this address but not of those asked about above and below, so it must
    // not count in what the cache looks up.
    EXPECT_EQ(TextOf(BundleCache::Load(host + "battle.bundle?" + one, one, 0)), "first");
    EXPECT_TRUE(BundleCache::Holds(host + "battle.bundle", one));
    EXPECT_TRUE(BundleCache::MarkUsed(host + "battle.bundle", one));
    EXPECT_FALSE(BundleCache::Holds(host + "battle.bundle", two));

    Serve("/assets/battle.bundle", "second");
    EXPECT_EQ(TextOf(BundleCache::Load(host + "battle.bundle", one, 0)), "first") << "not written yet";
    Restart();
    // Another host and another folder in the address, yet no request: the last part of the path
    // and the version are enough to find it.
    EXPECT_EQ(TextOf(BundleCache::Load("https://other.example/battle.bundle", one, 0)), "first");
    EXPECT_EQ(requests, 1);
    EXPECT_EQ(TextOf(BundleCache::Load(host + "battle.bundle", two, 0)), "second");
    EXPECT_EQ(TextOf(BundleCache::LoadPastCache(host + "battle.bundle?77")), "second");
    EXPECT_EQ(requests, 3);
}

TEST_F(BundleCacheTest, OpensWhatItKeepsAheadOfTime) {
    const std::string url = host + "battle.bundle";
    Serve("/assets/battle.bundle", "text");
    EXPECT_FALSE(BundleCache::OpenSoon(url, one, 0)) << "it is not on this device";
    BundleCache::Load(url, one, 0);
    Restart();
    // The restart has dropped what the first Load had in memory, so there is a file to open.
    // Without threads the opening waits for Deliver, which is why it is not done yet.
    const auto opening = BundleCache::OpenSoon(url, one, 0);
    ASSERT_TRUE(opening);
    EXPECT_EQ(BundleCache::OpenSoon(url, one, 0), opening) << "once for all who ask";
    EXPECT_FALSE(opening->isDone);
    Background::Deliver();
    EXPECT_TRUE(opening->isDone);
    const auto bundle = opening->bundle;
    // The first Load after the opening takes the very bundle that was opened ahead.
    EXPECT_EQ(BundleCache::Load(url, one, 0)->Result(), bundle);
    EXPECT_EQ(TextOf(BundleCache::Load(url, one, 0)), "text") << "a second one for who else wants it";

    // One bundle was loaded so far, so the first entry of the folder is its file. Ten bytes of it
    // are no archive.
    std::filesystem::resize_file(std::filesystem::directory_iterator(folder.path / "cache")->path(), 10);
    const auto damaged = BundleCache::OpenSoon(url, one, 0);
    Background::Deliver();
    EXPECT_TRUE(damaged->isDone);
    // An opening that fails ends quietly and asks the host for nothing. The Load after it makes
    // the second request.
    EXPECT_EQ(requests, 1);
    EXPECT_EQ(TextOf(BundleCache::Load(url, one, 0)), "text");
    EXPECT_EQ(requests, 2) << "it is fetched anew";
}

// The background may be at it already when somebody loads it, or never come to it.
TEST_F(BundleCacheTest, OpensNoBundleTwiceForOneLoad) {
    const std::string url = host + "battle.bundle";
    // A large text makes the opening take long enough for the waits below to fall before, into and
    // after it.
    Serve("/assets/battle.bundle", std::string(1'000'000, 'x'));
    BundleCache::Load(url, one, 0);
    Restart();
    // Without threads the opening can't have begun when Load comes. With them the wait grows from
    // 0 to 950 microseconds, so that Load meets it at different stages.
    for (const bool threaded : {false, true}) {
        Background::SetThreaded(threaded);
        for (int i = 0; i < 20; ++i) {
            const auto opening = BundleCache::OpenSoon(url, one, 0);
            std::this_thread::sleep_for(std::chrono::microseconds(i * 50));
            EXPECT_EQ(TextOf(BundleCache::Load(url, one, 0)).size(), 1'000'000u);
            threaded ? Background::Finish() : Background::Deliver();
            EXPECT_TRUE(opening->isDone);
            // Load has to take the opening over, or cancel it, and leave no bundle behind in it.
            EXPECT_FALSE(opening->bundle) << "it was opened once more, for nobody";
        }
    }
}

TEST_F(BundleCacheTest, KeepsOnlyWhatHasItsChecksum) {
    std::string bytes = Zip({{"a.txt", "text"}}, false);
    // The checksum is taken over the bytes of the whole archive, not over the text in it.
    auto checksum = uint32_t(crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), uInt(bytes.size())));
    HttpStandIn::Set("/assets/a", {.body = bytes, .frames = 0});
    HttpStandIn::Set("/assets/page", {.body = "<html>Hello</html>", .frames = 0});
    EXPECT_THAT(TextOf(BundleCache::Load(host + "a", one, checksum + 1)), HasSubstr("checksum"));
    EXPECT_FALSE(BundleCache::Holds(host + "a", one));
    // With 0 no checksum is compared, as the other tests load all their bundles that way. It is
    // the reading of the archive that must refuse the page.
    EXPECT_THAT(TextOf(BundleCache::Load(host + "page", one, 0)), HasSubstr("page is damaged"));
    EXPECT_FALSE(BundleCache::Holds(host + "page", one));
    EXPECT_EQ(TextOf(BundleCache::Load(host + "a", one, checksum)), "text");
    EXPECT_TRUE(BundleCache::Holds(host + "a", one));

    Background::Deliver();
    // Deliver comes first, or there would be no file to spoil yet.
    for (auto& file : std::filesystem::directory_iterator(folder.path / "cache")) WriteFile(file, "the disk was full");
    EXPECT_EQ(TextOf(BundleCache::Load(host + "a", one, checksum)), "text") << "a damaged file is fetched again";
}

TEST_F(BundleCacheTest, NoNameLeadsOutOfTheFolder) {
    HttpStandIn::Set("/..", {.body = Zip({{"a.txt", "x"}}), .frames = 0});
    // Both the name and the version try to climb out of the folder, once by a file address and
    // once by a web address.
    for (const char* name : {"..", "../x", "%2e%2e%2fx", "", "/"}) {
        BundleCache::Load("file://" + (folder.path / "none").string() + name, "../../" + one, 0);
        HttpStandIn::Set(std::string("/") + name, {.body = Zip({{"a.txt", "x"}}), .frames = 0});
        BundleCache::Load("https://h/" + std::string(name), "../../" + one, 0);
    }
    Background::Deliver();
    int files = 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder.path)) files += entry.is_regular_file();
    // Without a written file the next check would prove nothing. That one allows a single entry
    // beside which nothing may appear: the cache folder itself.
    EXPECT_GT(files, 0);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
}

TEST_F(BundleCacheTest, KeepsToItsLimit) {
    // Serve does not deflate, so each bundle takes a little over 10'000 bytes: two fit into
    // 25'000, three do not.
    for (const char* name : {"a", "b", "c"}) Serve("/assets/" + std::string(name), std::string(10'000, *name));
    auto load = [](const std::string& name) { return TextOf(BundleCache::Load(host + name, one, 0)).size(); };
    auto holds = [](const std::string& name) { return BundleCache::Holds(host + name, one); };
    BundleCache::SetLimit(25'000);
    EXPECT_EQ(BundleCache::Limit(), 25'000);
    load("a");
    load("b");
    EXPECT_EQ(load("c"), 10'000u) << "it can be used all the same";
    // Both others were used in this run, so neither may go to make room for the third.
    EXPECT_FALSE(holds("c"));

    Restart(); // and now only "b" is still needed
    BundleCache::SetLimit(25'000);
    EXPECT_TRUE(BundleCache::MarkUsed(host + "b", one));
    load("c");
    EXPECT_TRUE(holds("b") && holds("c"));
    // After the restart nothing counts as used until it is marked or loaded. So "a" makes room,
    // and "b" stays.
    EXPECT_FALSE(holds("a"));

    Restart();
    BundleCache::MarkUsed(host + "b", one);
    // Two bundles of 10'000 are over 15'000, so the unmarked one must go without waiting for a
    // Load.
    BundleCache::SetLimit(15'000);
    EXPECT_FALSE(holds("c")) << "what is over the limit goes at once";
    EXPECT_TRUE(holds("b"));

    BundleCache::SetLimit(0);
    load("a");
    EXPECT_FALSE(holds("a"));
}

TEST_F(BundleCacheTest, HoldsWholeFilesOnlyAfterAKill) {
    Serve("/assets/large", std::string(3'000'000, 'x'));
    auto version = [](int round) { return std::to_string(round); };
    // The rounds go through 20 versions again and again, so a kill can also fall into a round
    // whose file is there already.
    auto load = [&](int round) {
        BundleCache::Load(host + "large", version(round % 20), 0);
        Background::Deliver();
    };
    RunAndKill(load, 20);
    // From here on the host gives nothing, so a text of full length must come from the disk.
    HttpStandIn::Set("/assets/large", {.status = 0, .body = "offline", .frames = 0});
    Restart();
    int held = 0;
    for (int i = 0; i < 20; ++i) {
        if (!BundleCache::Holds(host + "large", version(i))) continue;
        ++held;
        EXPECT_EQ(TextOf(BundleCache::Load(host + "large", version(i), 0)).size(), 3'000'000u);
    }
    EXPECT_GT(held, 0);
    // As many entries as whole bundles: after the restart no half-written file may be left in the
    // folder.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path / "cache"), {}), held);
}

TEST_F(BundleCacheTest, TwoGamesDownloadIntoOneFolder) {
    constexpr int versions = 60;
    Serve("/assets/large", std::string(2'000'000, 'x'));
    const auto load = [](int version) { return BundleCache::Load(host + "large", std::to_string(version), 0); };
    const auto loadAll = [&] {
        for (int i = 0; i < versions; ++i) {
            load(i);
            Background::Deliver(); // writes it
        }
    };
    // Both processes have the same cache folder open and write the same 60 versions at the same
    // time.
    const pid_t other = fork();
    if (other == 0) {
        loadAll();
        load(versions);
        Background::Deliver();
        // Leaves without destructors, which would delete the folder under the parent.
        _exit(0);
    }
    loadAll();
    waitpid(other, nullptr, 0);
    // Version 60 was loaded by the child alone, after this process had opened the cache. It must
    // be found on disk without a restart.
    EXPECT_TRUE(BundleCache::MarkUsed(host + "large", std::to_string(versions))) << "the other one has it";
    HttpStandIn::Set("/assets/large", {.status = 0, .body = "offline", .frames = 0});
    for (int i = 0; i < versions; ++i) EXPECT_EQ(TextOf(load(i)).size(), 2'000'000u) << i;
}
