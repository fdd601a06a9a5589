#pragma once
#include "app/scene/SceneBase.h"
#include "engine/core/PerRun.h"
#include "harness/DeafScreen.h"
#include "harness/Files.h"
#include "harness/Finger.h"
#include "harness/LocalServer.h"
#include "harness/TestGame.h"
#include "server/requests/UserDataManager.h"

#include <fstream>
#include <gmock/gmock.h>

// The game at the other end of a real server's wire. It begins at the title.
struct ClientTest : TestGame {
    explicit ClientTest(std::vector<std::string> options = {}); // more of them for the server
    void SetUp() override;
    void TearDown() override;

    // Steps until then, in real time.
    bool WaitUntil(const std::function<bool()>& reached);
    void Pause(float seconds);
    void Run(Routine routine); // to its end
    void Enter();              // with a new account
    void LogIn();              // with this device's account, as from the title
    void Settle();             // until no screen is on its way

    // The window that asks what is to be done; taps its button.
    bool Answer(const std::string& button);
    void MeetError();                       // an unexpected one; the test has called Kesh::Log::HearEngine
    void CloseError();                      // with "OK"
    bool HasReturnedToTitle();              // since the last look
    std::vector<std::string> ServerCalls(); // the paths of all calls since the last look

    TestFolder folder;
    LocalServer server;
    float pace = 1 / 60.f; // seconds in a frame while a test waits
    // How long the server seems to take for each answer: LATE=1.5 ./test Shop
    static float LateAnswers();

protected:
    void BeforeFrame() override;
    void OnFrame() override;

    static inline PerRun<Finger> finger;
    static inline PerRun<DeafScreen> deafScreen;

private:
    Ref<SceneBase> title;
    std::vector<std::string> calls;
    std::ifstream log; // of the server
};
