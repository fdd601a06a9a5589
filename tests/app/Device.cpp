/*
 * Tests what ties the game to its machine: the names of callers, opening addresses, the
 * notification setting, the analytics lines and the log file. Where a browser, a folder or the
 * console would be touched, the harness puts its own in place and the test reads back what arrived
 * there. Report::Listen returns the former listener, so a test that listens has to hand it back.
 */
#include "engine/app/Device.h"

#include "engine/app/Analytics.h"
#include "engine/app/CallStack.h"
#include "engine/app/LogFile.h"
#include "engine/app/PushNotifications.h"
#include "engine/core/PerRun.h"
#include "engine/core/Report.h"
#include "engine/storage/KeyValueStore.h"
#include "harness/Files.h"
#include "harness/TestBrowser.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <thread>
#include <unistd.h>

namespace Game {
template <class T> struct Numbered {};
// Its methods burden the function's name with a default argument, a return type of nested
// templates with a comma, and a lambda; CallerName has to find class and method in spite of them.
struct Caller {
    std::string NextScene(const std::string& = "") { return engine::CallerName(std::source_location::current()); }
    static Numbered<std::pair<int, int>>* InLambda(std::string& name) {
        [&] { name = engine::CallerName(std::source_location::current()); }();
        return nullptr;
    }
};

// noinline gives the function a stack frame of its own, and appending to the result keeps the
// inner call from being the last act, which could drop that frame.
__attribute__((noinline)) std::string WhoCalls() {
    return engine::CallStack() + "end";
}
} // namespace Game

namespace {
std::string Free() {
    return engine::CallerName(std::source_location::current());
}

TEST(CallStackTest, NamesTheCallingClassAndMethod) {
    std::string name;
    Game::Caller::InLambda(name);
    EXPECT_EQ(name, "Game.Caller:InLambda");
    EXPECT_EQ(Game::Caller().NextScene(), "Game.Caller:NextScene");
    EXPECT_EQ(Free(), "Unknown");
}

TEST(CallStackTest, ShowsWhoCalled) {
    EXPECT_THAT(Game::WhoCalls(), testing::HasSubstr("Game::WhoCalls"));
}

TEST(DeviceTest, OpensOnlyPagesAndMailsAndNeverThroughAShell) {
    TestBrowser browser;
    auto before = Report::Listen([](Severity, const std::string&) {});
    for (const char* address : {"file:///etc/passwd", "/bin/true", "javascript:x", "--help", ""})
        EXPECT_FALSE(Device::OpenAddress(address)) << address;
    Report::Listen(before);

    // The characters ; & $( ) and ' mean something to a shell, so an address that arrives
    // unchanged has not passed through one.
    const std::string address = "mailto:a@example.com?subject=x;touch y&body=$(id) 'z'";
    EXPECT_TRUE(Device::OpenAddress(address));
    EXPECT_EQ(browser.Opened(), address);
}

TEST(DeviceTest, KeepsWhetherThePlayerWantsNotifications) {
    TestFolder folder;
    KeyValueStore::Open(folder.path, {});
    EXPECT_TRUE(PushNotifications::IsOn());
    PushNotifications::SetOn(false);
    // Opened a second time, so that the value has to come from the folder and not from memory.
    KeyValueStore::Open(folder.path, {});
    EXPECT_FALSE(PushNotifications::IsOn());
    AnyPerRun::RenewAll();
}

TEST(DeviceTest, WritesDownWhatTheGameTellsOfItsUse) {
    std::vector<std::string> lines;
    auto before = Report::Listen([&](Severity, const std::string& text) { lines.push_back(text); });
    Analytics::Event("quest", "12_3", 1);
    Analytics::Action("Tutorial");
    Analytics::Purchase("stone_10", 120, "JPY");
    Analytics::Spending("gacha", "stone:7", 50);
    Report::Listen(before);
    EXPECT_THAT(lines, testing::ElementsAre("analytics: event quest/12_3 1", "analytics: action Tutorial",
                           "analytics: purchase stone_10 120 JPY", "analytics: spending gacha/stone:7 50"));
}

TEST(LogFileTest, HasEveryLineAndTheConsoleOnlyWhatConcernsThePlayer) {
    const TestFolder folder;
    const auto path = folder.path / "game.log";
    // The second run moves the first one's log to .old, so each file ends up with the two lines of
    // one run.
    for (const char* run : {"first", "second"}) {
        const auto log = LogFile(path);
        testing::internal::CaptureStdout();
        testing::internal::CaptureStderr();
        log(Severity::plain, run);
        log(Severity::warning, "no sound");
        EXPECT_EQ(testing::internal::GetCapturedStdout(), "");
        EXPECT_EQ(testing::internal::GetCapturedStderr(), "warning: no sound\n");
    }
    EXPECT_EQ(ReadFile(path), "second\nwarning: no sound\n");
    EXPECT_EQ(ReadFile(path.string() + ".old"), "first\nwarning: no sound\n");
    EXPECT_EQ(int(std::filesystem::status(path).permissions()), 0600);
}
} // namespace
