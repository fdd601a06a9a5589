#include "engine/app/GameLoop.h"

#include "engine/app/Device.h"
#include "engine/app/Window.h"
#include "engine/core/Report.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

#include <SDL.h>
#include <algorithm>
#include <gtest/gtest.h>

namespace {
std::vector<std::string> heard;
float longestFrame = 0;

// Hides the window in its third frame, and closes it in the fifth.
class Listener : public Component {
public:
    void OnFrame() override {
        heard.push_back("frame");
        longestFrame = std::max(longestFrame, Clock::RealFrameSeconds());
        if (++_frames == 3) Push(SDL_WINDOWEVENT_MINIMIZED);
        if (_frames == 5) Device::Quit();
    }
    void OnAppPause(bool paused) override {
        heard.push_back(paused ? "pause" : "resume");
        if (paused) SDL_AddTimer(400, Resume, nullptr);
    }
    void OnAppQuit() override { heard.push_back("quit"); }

private:
    static void Push(uint8_t kind) {
        uint32_t id = 1;
        while (!SDL_GetWindowFromID(id)) ++id;
        SDL_Event event{};
        event.window = {.type = SDL_WINDOWEVENT, .windowID = id, .event = kind};
        SDL_PushEvent(&event);
    }
    static uint32_t Resume(uint32_t, void*) {
        Push(SDL_WINDOWEVENT_RESTORED);
        return 0;
    }
    int _frames = 0;
};
CLASS(Listener)

TEST(GameTest, StandsStillWhileNobodySeesItAndLosesNoTime) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Window window("test", {72, 128}, DrawWith::cpu);
    window.Poll();
    GameLoop::Start("build/content/builtin", "");
    SceneObject::Make("Listener")->Add<Listener>();
    GameLoop::Run(window);
    double real = Clock::RealSeconds(), game = Clock::GameSeconds();
    GameLoop::End();
    // The frame that tells of the pause still runs.
    EXPECT_EQ(
        heard, (std::vector<std::string>{"frame", "frame", "frame", "pause", "frame", "resume", "frame", "quit"}));
    EXPECT_GT(real, 0.35);
    EXPECT_LT(game, 0.35);
    EXPECT_LT(longestFrame, 0.35f);
}

// What a routine holds may use the game when it is let go: a sound that lasts as long as its routine stops then.
TEST(GameTest, LetsNoRoutineOutliveIt) {
    GameLoop::Start("build/content/builtin", "");
    const auto held = std::make_shared<int>();
    const auto wait = [](std::shared_ptr<int>) -> Routine { co_await Seconds(1); };
    SceneObject::Make("Listener")->Add<Listener>()->StartRoutine(wait(held));
    GameLoop::End();
    EXPECT_EQ(held.use_count(), 1);
}
} // namespace
