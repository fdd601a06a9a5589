#pragma once
#include "harness/Files.h"
#include "harness/LocalServer.h"
#include "harness/TestGame.h"
#include "server/requests/UserDataManager.h"

#include <gmock/gmock.h>

// The game at the other end of a real server's wire. The title is not built yet: a return to it is only counted.
struct ClientTest : TestGame {
    void SetUp() override;
    void TearDown() override;

    // Steps until then, in real time.
    bool WaitUntil(const std::function<bool()>& reached);
    void Run(Routine routine); // to its end
    void Enter();              // with a new account

    // The window that asks what is to be done; taps its button.
    bool Answer(const std::string& button);
    static int TitleCount();
    std::vector<std::string> ServerCalls(); // the paths of all calls since the last look

    TestFolder folder;
    std::string log = folder.path / "calls.txt";
    LocalServer server{"build/content/host", {"--log", log}};
    size_t seen = 0;
};
