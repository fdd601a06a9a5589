/*
 * Connects the stepped game with a local server and lets tests log in, wait, tap an answer and see
 * which calls arrived. SetUp opens the stores in the test's own folder, points the settings at the
 * server and only then asks for the server's URL. WaitUntil does the waiting for the other
 * helpers: Run and Answer step the game through it until a routine ends or a button appears.
 */
#include "ClientTest.h"
#include "engine/app/Settings.h"
#include "engine/files/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/BundleCache.h"
#include "engine/storage/KeyValueStore.h"

#include <chrono>
#include <sstream>
#include <thread>

using namespace Game;

namespace {
struct TitleStandIn : Component {
    static inline int count = 0;
    void OnCreated() override { ++count; }
};
CLASS(TitleStandIn)

struct WithTitle : AssetSource {
    // Fetched while this object is built, before it replaces the built-in source, so other paths
    // still reach the previous one.
    Shared<AssetSource> others = Resources::BuiltIn();
    std::optional<std::string> Read(const std::string& path) override {
        return path == "TitleScene.scene" ? R"({ "name": "TitleScene", "TitleStandIn": {} })" : others->Read(path);
    }
    bool Has(const std::string& path) override { return path == "TitleScene.scene" || others->Has(path); }
};
} // namespace

void ClientTest::SetUp() {
    TitleStandIn::count = 0;
    Resources::SetBuiltIn(std::make_shared<WithTitle>());
    KeyValueStore::Open(folder.path);
    BundleCache::Open(folder.path / "bundles");
    Settings::Read("", {"--content-host", server.address});
    server.Change(R"({"skip_tutorial": true, "debug_paths": true})"); // a player with units and decks
    int result = -1;
    Run(ServerApiManager::GetServerUrl({this, [&](int number) { result = number; }}));
    ASSERT_EQ(result, 0);
}

void ClientTest::TearDown() {
    TestGame::TearDown();
    BundleCache::Open("");
}

int ClientTest::TitleCount() {
    return TitleStandIn::count;
}

bool ClientTest::WaitUntil(const std::function<bool()>& reached) {
    // Tests the condition before each step, so one that already holds costs no frame. The sleeps
    // give the server real time to answer; after 10000 steps, at least ten seconds, it gives up.
    for (int i = 0; i < 10000; ++i) {
        if (reached()) return true;
        Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return false;
}

void ClientTest::Run(Routine routine) {
    ServerApiManager::Get()->StartRoutine(routine);
    EXPECT_TRUE(WaitUntil([&] { return routine.IsOver(); }));
}

void ClientTest::Enter() {
    auto player = UserDataManager::Get();
    // A failed ASSERT in the callback leaves only the callback, so the login below is tried even
    // then.
    Run(player->RequestUserCreate(
        "", {this, [&](const std::shared_ptr<ServerApiData>& call) { ASSERT_TRUE(player->SaveAccount(*call)); }}));
    Run(player->RequestUserLogin(nullptr));
    ASSERT_TRUE(player->isLogin());
}

bool ClientTest::Answer(const std::string& button) {
    if (!WaitUntil([&] { return bool(Scenes::Find("Window/Buttons/" + button)); })) return false;
    Step(15);
    Tap("Window/Buttons/" + button);
    return true;
}

std::vector<std::string> ClientTest::ServerCalls() {
    const std::string all = ReadFile(log); // once: the server may be writing
    std::istringstream text(all.substr(seen));
    // The next call starts behind what was read here, so calling this and ignoring the result
    // discards earlier calls.
    seen = all.size();
    std::vector<std::string> paths;
    for (std::string line; std::getline(text, line);) paths.push_back(line.substr(0, line.find(' ')));
    return paths;
}
