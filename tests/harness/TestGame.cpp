/*
 * Drives the engine frame by frame on behalf of a test and judges what it reports. The constructor
 * listens for reports before it starts the engine, so those of the start count as well. Input
 * gathers in a queue through Send, and the next Step hands it to a single frame. A report that is
 * not plain either uses up an expected part or is kept; what is left in either list when the test
 * is torn down fails it.
 */
#include "harness/TestGame.h"
#include "engine/app/CallStack.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Window.h"
#include "engine/core/Background.h"
#include "engine/core/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "harness/KeptPictures.h"
#include "harness/Patience.h"

#include <mutex>

static std::mutex lock;                            // reports come from any thread
static std::map<std::string, std::string> callers; // by what they have reported, for a test that fails

TestGame::TestGame() {
    Report::Listen([this](Severity severity, const std::string& text) {
        if (severity == Severity::plain) return;
        std::lock_guard guard(lock);
        // One report uses up one expected part, the oldest that it contains. With "low" expected
        // once, a second report about "low" is kept as unexpected.
        auto expected = std::ranges::find_if(_expected, [&](auto& part) { return text.find(part) != text.npos; });
        if (expected != _expected.end()) {
            _expected.erase(expected);
        } else {
            _reports.push_back(text);
            callers.insert_or_assign(text, engine::CallStack());
        }
    });
    KeepPictures();
    Background::SetThreaded(false);
    Random::Seed(1);
    Screen::SetSize({720, 1280});
    GameLoop::Start("build/content/builtin", "");
    SetNow("2019-05-20 12:00:00");
}

TestGame::~TestGame() {
    Report::Listen(nullptr);
}

void TestGame::TearDown() {
    GameLoop::End();
    // Taken only after the end of the loop: reports made while it ends lock the same mutex, and a
    // thread that locked it twice would hang.
    std::lock_guard guard(lock);
    for (auto& text : _reports) ADD_FAILURE() << "unexpected: " << text;
    for (auto& text : _expected) ADD_FAILURE() << "never reported: " << text;
    // The map outlives the test, so it is emptied here even when nothing is printed.
    for (auto& [text, calls] : std::exchange(callers, {}))
        if (HasFailure()) std::printf("%s was reported by\n%s\n", text.c_str(), calls.c_str());
}

// The queue is emptied before BeforeFrame runs, so what that or OnFrame sends arrives one frame
// later.
void TestGame::Step(int frames, float seconds) {
    for (int i = 0; i < frames; ++i) {
        auto input = std::exchange(_input, {});
        if (window) std::ranges::move(window->Poll(), std::back_inserter(input));
        KeepPace(seconds);
        BeforeFrame();
        GameLoop::Frame(seconds, std::move(input), window);
        OnFrame();
    }
}

// Asks before each step, so it takes no frame when the goal is already reached, and once more
// after the last.
bool TestGame::StepUntil(const std::function<bool()>& reached, int mostFrames) {
    for (int i = 0; i < mostFrames; ++i) {
        if (reached()) return true;
        Step();
    }
    return reached();
}

void TestGame::Open(const std::string& scene) {
    auto load = SceneLoad::Start(scene);
    // A failed ASSERT leaves only this method; the test itself goes on.
    ASSERT_TRUE(StepUntil([&] { return load->IsDone(); }));
    ASSERT_FALSE(load->HasFailed());
    Step();
}

Ref<SceneObject> TestGame::Find(std::string_view path) {
    auto found = Scenes::Find(path);
    if (!found) ADD_FAILURE() << "there is no active object " << path;
    return found;
}

Vector2 TestGame::ScreenPointOf(std::string_view path) {
    auto object = Find(path);
    return object ? ScreenPointOf(*object) : Vector2();
}

void TestGame::MoveTo(Vector2 screenPoint) {
    _pointer = screenPoint;
    Send(PointerInput{PointerInput::Phase::move, PointerInput::mouse, _pointer});
}

void TestGame::Press(std::string_view object) {
    PressAt(ScreenPointOf(object));
}

void TestGame::PressAt(Vector2 screenPoint) {
    MoveTo(screenPoint);
    Send(PointerInput{PointerInput::Phase::down, PointerInput::mouse, _pointer});
    Step();
}

void TestGame::Release() {
    Send(PointerInput{PointerInput::Phase::up, PointerInput::mouse, _pointer});
    Step();
}

void TestGame::Tap(std::string_view object) {
    Press(object);
    Release();
}

void TestGame::Tap(const SceneObject& object) {
    PressAt(ScreenPointOf(object));
    Release();
}

// The target is looked up once, after the press. With 4 frames and a way of 80 the pointer goes to
// 20, 40, 60 and 80, and is released there in a frame of its own.
void TestGame::Drag(std::string_view from, std::string_view to, int frames) {
    Press(from);
    Vector2 start = _pointer, way = ScreenPointOf(to) - start;
    for (int i = 1; i <= frames; ++i) {
        MoveTo(start + way * (float(i) / float(frames)));
        Step();
    }
    Release();
}

void TestGame::Type(std::string_view text) {
    Send(TextInput{std::string(text)});
    Step();
}

void TestGame::Send(RawInput input) {
    _input.push_back(std::move(input));
}

void TestGame::Key(std::string name) {
    Send(KeyInput{name, true});
    Send(KeyInput{name, false});
    Step();
}

void TestGame::SetNow(std::string_view localTime) {
    auto time = Clock::FromText(std::string(localTime));
    ASSERT_TRUE(time) << localTime;
    Clock::SetNow(*time);
}

void TestGame::Expect(std::string part) {
    std::lock_guard guard(lock);
    _expected.push_back(std::move(part));
}

std::vector<std::string> TestGame::Reports() {
    std::lock_guard guard(lock);
    return std::exchange(_reports, {});
}

Picture TestGame::Shot() {
    return Drawing::Shot();
}
