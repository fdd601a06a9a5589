// The game's log, and the box that shows errors.
#include "framework/log/Log.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "framework/frame/FrameCoroutine.h"
#include "framework/frame/WaitTimerSecond.h"
#include "framework/log/ErrorMessageDrawer.h"
#include "framework/task/TaskRootNode.h"
#include "harness/TestGame.h"

#include <gmock/gmock.h>
#include <thread>

using namespace Kesh;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

namespace Shop {
struct Till { // names of callers come from real classes
    // With no arguments the braces are not treated as a place to fill and are printed as they
    // stand.
    static void Open() { Log::Info("{0}"); }
    static void Fail() { Log::Error("type:{0}", 5); }
    static void FailSilently() { Log::Error(); }
    // The format d2 pads to two digits, so the 4 appears as 04.
    static void Check(bool whole) { Log::Assert(whole, "coins:{0} of {1:d2}", 3, 4); }
};
} // namespace Shop

namespace {
// Fails once, in the call of that name.
class Fragile : public Component {
public:
    // Names the call that shall fail. Left empty, the component just counts its frames.
    std::string where;
    int frames = 0;

    void OnBegin() override { Pass("begin"); }
    void OnFrame() override {
        ++frames;
        Pass("frame");
    }
    void OnLateFrame() override { Pass("late frame"); }
    void OnGuiPass() override { Pass("gui"); }
    void OnDestroyed() override { Pass("destroyed"); }

private:
    void Pass(const char* call) {
        // The name is cleared before failing, as the component would otherwise fail again in every
        // later frame.
        if (where != call) return;
        where.clear();
        Shop::Till::Fail();
    }
};
CLASS(Fragile)

struct Logs : TestGame {
    std::vector<std::string> plain, heard, reports;

    Logs() {
        // Listen hands back the listener it replaces. The new one passes everything on to it, so
        // the harness still gets its reports.
        auto before = Report::Listen(nullptr);
        Report::Listen([this, before](Severity severity, const std::string& text) {
            if (severity == Severity::plain) plain.push_back(text);
            before(severity, text);
        });
        Log::HearEngine();
        Log::onOutput += Action(this, [this](Log::LogLevel level, const std::string& line) {
            heard.push_back(std::string(NameOf(level)) + "|" + line);
        });
        Log::onError = {this, [this](const std::string& report) { reports.push_back(report); }};
    }
    // The handlers point into this fixture while Log is global, so they have to go before the
    // fixture does. The level is set back for the tests that follow.
    ~Logs() override {
        Log::onOutput.Clear();
        Log::onError = nullptr;
        Log::logLevel = Log::LogLevel::Debug;
    }
    // No box gives an empty string, so tests can compare the text without asking first whether a
    // box is there.
    static std::string Box() {
        auto box = ErrorMessageDrawer::currentDrawer;
        return box ? box->Text() : "";
    }
};
} // namespace

TEST_F(Logs, LinesNameTimeLevelAndCaller) {
    SetNow("2020-01-01 09:05:07");
    Shop::Till::Open();
    EXPECT_THAT(plain, ElementsAre("09:05:07 Info Shop.Till:Open {0}"));
    EXPECT_THAT(heard, ElementsAre("Info|" + plain[0]));

    // An empty message shows how long the head of a line is. The room left is then filled to
    // exactly 10240 bytes, which still fits.
    Log::Info("");
    std::string room(10240 - plain.back().size(), 'x');
    Log::Info(room);
    EXPECT_EQ(plain.back().size(), 10240u);
    // The character takes three bytes in UTF-8 and goes past the limit. The line is cut to 10240
    // bytes and gets three dots, which makes 10243.
    Log::Info(room + "あ");
    EXPECT_EQ(plain.back().size(), 10243u);
    EXPECT_THAT(plain.back(), EndsWith("x..."));

    Log::logLevel = Log::LogLevel::Warning;
    heard.clear();
    Log::Info("dropped");
    Log::Warning("kept");
    EXPECT_THAT(heard, ElementsAre(EndsWith("kept")));
    EXPECT_EQ(Reports().size(), 1u);
}

TEST_F(Logs, FatalErrorsThrowAndReport) {
    // One way to fail, with the text of its exception, the end of its log line and the whole
    // report passed to onError.
    struct Case {
        void (*fail)();
        std::string exception, line, report;
    };
    for (auto& [fail, exception, line, report] : std::vector<Case>{
             {Shop::Till::Fail, "Error", " Error Shop.Till:Fail type:5", "Error Shop.Till:Fail type:5"},
             {Shop::Till::FailSilently, "Error", " Error Shop.Till:FailSilently ", "Error Shop.Till:FailSilently"},
             {[] { Shop::Till::Check(false); }, "Assert", " Error Shop.Till:Check coins:3 of 04",
                 "Assert Shop.Till:Check coins:3 of 04"},
         }) {
        std::string thrown;
        try {
            fail();
        } catch (const std::exception& error) {
            thrown = error.what();
        }
        EXPECT_EQ(thrown, exception);
        EXPECT_THAT(Reports(), ElementsAre(EndsWith(line)));
        // Takes the reports out, so the next case starts with an empty list.
        EXPECT_THAT(std::exchange(reports, {}), ElementsAre(report));
    }
    EXPECT_THAT(plain, ElementsAre("args.length:1"));
    // Two more errors have followed, but the box keeps the first.
    EXPECT_THAT(Box(), StartsWith("======== Error ========\nError Shop.Till:Fail type:5\n\n======== StackTrace "
                                  "========\n"));
    heard.clear();
    Shop::Till::Check(true);
    Log::logLevel = Log::LogLevel::None;
    // At level None an error is neither logged nor thrown; an exception here would fail the test.
    Shop::Till::Fail();
    EXPECT_TRUE(heard.empty());
}

TEST_F(Logs, TheBoxStaysUntilItsButtonIsPressed) {
    auto fade = SceneObject::Make("Fade");
    // A black picture on a very high canvas stands for a fade that covers the screen. The box must
    // still lie above it and take the tap on its button.
    fade->Add<Canvas>()->order = 1000;
    auto black = SceneObject::Make("Black", fade);
    black->Add<Image>();
    black->FillParent();
    // This exception doesn't come from Log, but it reaches the box as well. The error after it is
    // reported without replacing the text.
    Guard([] { throw FatalError("first"); }); // the engine catches this one by itself
    Guard([] { Shop::Till::Fail(); });
    EXPECT_EQ(Reports().size(), 2u);
    EXPECT_THAT(Box(), HasSubstr("first"));
    Step();
    Tap("Black");
    EXPECT_NE(Box(), "");
    int closed = 0;
    ErrorMessageDrawer::onClosed += {this, [&] { ++closed; }};
    Tap("Content/Button");
    EXPECT_EQ(Box(), "");
    EXPECT_EQ(closed, 1);
    ErrorMessageDrawer::onClosed.Clear();
    // Closing made room: the next error opens a new box with its own text.
    Guard([] { Shop::Till::Fail(); });
    EXPECT_THAT(Box(), HasSubstr("type:5"));
    EXPECT_EQ(Reports().size(), 1u);
}

TEST_F(Logs, AnErrorAnywhereLeavesTheGameRunningBehindItsBox) {
    auto canvas = SceneObject::Make("Canvas");
    canvas->Add<Canvas>();
    auto object = SceneObject::Make("Whole", canvas);
    object->Add<Image>();
    object->FillParent();
    // This one has no call to fail in. Its frame count shows whether the game goes on.
    auto whole = object->Add<Fragile>();
    FrameCoroutine routines;
    WaitTimerSecond timers;
    auto failing = []() -> Routine {
        // Waiting a frame moves the failure out of the starting call and into a later step, where
        // the engine runs the routine.
        co_await NextFrame();
        Shop::Till::Fail();
    };
    struct Broken : TaskNode {
        void OnReady(Info) override { Shop::Till::Fail(); }
    };
    auto tasks = std::make_shared<TaskRootNode>();
    tasks->AddChildNode(std::make_shared<Broken>());

    // The name is set after Add, which is early enough even for "begin", because OnBegin doesn't
    // run inside Add.
    auto breakAt = [](std::string where) {
        return [where] { SceneObject::Make("Fragile")->Add<Fragile>()->where = where; };
    };
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"begin", breakAt("begin")},
        {"frame", breakAt("frame")},
        {"late frame", breakAt("late frame")},
        {"gui", breakAt("gui")},
        {"destroyed",
            [&] {
                breakAt("destroyed")();
                // Destroyed before any step, so the failure comes from the destruction and not
                // from a frame.
                Find("Fragile")->Destroy();
            }},
        {"routine", [&] { whole->StartRoutine(failing()); }},
        {"frame routine", [&] { routines.Start(failing()); }},
        {"timer", [&] { timers.Start(0, [](int) { Shop::Till::Fail(); }); }},
        {"tween", [&] { Tween::Delay(object, 0, [] { Shop::Till::Fail(); }); }},
        {"task", [&] { tasks->GetChild<Broken>()->SetCurrent(); }},
        {"click",
            [&] {
                object->Add<Button>()->onClick += [] { Shop::Till::Fail(); };
                Step();
                Tap("Whole");
            }},
    };
    // Each case fails in a different place, but the outcome is the same: one report, one box, and
    // frames that go on.
    for (auto& [where, arrange] : cases) {
        arrange();
        Step(3);
        EXPECT_THAT(Box(), HasSubstr("type:5")) << where;
        EXPECT_EQ(Reports().size(), 1u) << where;
        const int frames = whole->frames;
        Step(30); // he reads it
        Tap("Content/Button");
        EXPECT_EQ(Box(), "") << where;
        EXPECT_GT(whole->frames, frames) << where;
        // The broken object may have survived its error. It is removed so that the next case finds
        // its own by that name; after "destroyed" there is none left.
        if (auto broken = Scenes::Find("Fragile")) broken->Destroy();
    }
}

TEST_F(Logs, ErrorsOfOtherThreadsWaitForTheMainOne) {
    // The thread has ended before the first check, so the report is already made. The box still
    // waits for the next step on the main thread.
    std::thread([] { Report::Error("far away"); }).join();
    EXPECT_EQ(Box(), "");
    Step();
    EXPECT_THAT(Box(), HasSubstr("far away"));
    EXPECT_EQ(Reports().size(), 1u);
}
