#include "harness/ClientTest.h"
#include "app/scene/Root.h"
#include "engine/app/Settings.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/BundleCache.h"
#include "framework/log/Log.h"
#include "harness/Patience.h"
#include "home/title/TitleScene.h"
#include "server/save/UserSaveData.h"

using namespace Game;

static std::vector<std::string> AndLog(std::vector<std::string> options, const std::string& file) {
    options.insert(options.end(), {"--log", file});
    return options;
}

ClientTest::ClientTest(std::vector<std::string> options)
    : server("build/content/host", AndLog(std::move(options), folder.path / "server.log")),
      log(folder.path / "server.log") {
    server.Change(R"({"notes_changes": true})");
    // What leaves the game, in that moment: the server may be slow to write it down.
    Kesh::Log::onOutput += Action(this, [this](Kesh::Log::LogLevel, const std::string& line) {
        const size_t url = line.find("ServerAPI Request POST : ");
        if (url == line.npos) return;
        calls.push_back(line.substr(line.find("/api/", url) + 4));
        finger->Asks(calls.back());
    });
}

void ClientTest::SetUp() {
    UserSaveData::Open(folder.path);
    BundleCache::Open(folder.path / "bundles");
    Settings::Read("", {"--content-host", server.address});
    server.Change(R"({"skip_tutorial": true, "debug_paths": true, "greets": false})"); // a player with units and decks
    int result = -1;
    Run(ServerApiManager::GetServerUrl({this, [&](int number) { result = number; }}));
    ASSERT_EQ(result, 0);
    Open("TitleScene");
    title = *SceneBase::scene;
}

void ClientTest::TearDown() {
    TestGame::TearDown();
    BundleCache::Open("");
}

void ClientTest::BeforeFrame() {
    finger->LookAtDecks();
}

void ClientTest::OnFrame() {
    finger->Look();
    deafScreen->Look();
    for (std::string line; std::getline(log, line);)
        if (line.ends_with(" changes")) finger->HasChanged(line.substr(0, line.find(' ')));
    log.clear(); // more will come
}

float ClientTest::LateAnswers() {
    const char* wish = std::getenv("LATE");
    return wish ? float(std::atof(wish)) : 0;
}

void ClientTest::Settle() {
    auto& tasks = Root::Get()->taskRootNode;
    EXPECT_TRUE(WaitUntil([&] { return !SceneLoad::IsLoading() && !(tasks && tasks->nowTransition()); }));
    Pause(0.5f); // until the player has seen it: before that, a tap may do nothing
}

bool ClientTest::HasReturnedToTitle() {
    Settle();
    const auto last = std::exchange(title, *SceneBase::scene);
    return title != last && As<TitleScene>(title);
}

// At first the game's clock runs ahead of the real one, so that nobody waits for a fade. Later it does not: another
// player who is only slow would count as gone.
bool ClientTest::WaitUntil(const std::function<bool()>& reached) {
    float ahead = 10 + 100 * LateAnswers();
    return WaitFor(reached, [&] {
        Step(1, ahead > 0 ? pace : 0.001f);
        ahead -= pace;
        RestAMoment();
    });
}

void ClientTest::Pause(float seconds) {
    Step(int(std::ceil(seconds / pace)), pace);
}

void ClientTest::Run(Routine routine) {
    finger->Forget();
    ServerApiManager::Get()->StartRoutine(routine);
    EXPECT_TRUE(WaitUntil([&] { return routine.IsOver(); }));
    Step(); // the screen takes taps again one frame after the last answer
}

void ClientTest::Enter() {
    Run(ServerApiManager::GetServerUrl(nullptr));
    auto player = UserDataManager::Get();
    Run(player->RequestUserCreate(
        "", {this, [&](const std::shared_ptr<ServerApiData>& call) { ASSERT_TRUE(player->SaveAccount(*call)); }}));
    LogIn();
    ASSERT_TRUE(player->isLogin());
    Settle();
}

void ClientTest::LogIn() {
    Run(ServerApiManager::GetServerUrl(nullptr));
    Run(UserDataManager::Get()->RequestUserLogin(nullptr));
}

bool ClientTest::Answer(const std::string& button) {
    if (!WaitUntil([&] { return bool(Scenes::Find("Window/Buttons/" + button)); })) return false;
    Pause(0.7f); // until a tap in the place of the last one counts
    Tap("Window/Buttons/" + button);
    return true;
}

void ClientTest::MeetError() {
    Expect("broken");
    Report::Error("broken");
    CloseError();
}

void ClientTest::CloseError() {
    constexpr const char* ok = "Gui/ScrollView/View/Content/Button";
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find(ok)); }));
    for (int taps = 0; Scenes::Find(ok) && taps < 5; ++taps) { // the first ones may come too soon
        Pause(0.3f);
        Tap(ok);
        Step();
    }
}

std::vector<std::string> ClientTest::ServerCalls() {
    return std::exchange(calls, {});
}
