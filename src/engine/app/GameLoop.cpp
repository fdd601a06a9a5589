#include "engine/app/GameLoop.h"
#include "engine/app/Device.h"
#include "engine/app/Window.h"
#include "engine/core/Background.h"
#include "engine/core/PerRun.h"
#include "engine/core/Report.h"
#include "engine/draw/Drawing.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Changes.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/text/Font.h"
#include "engine/time/Clock.h"
#include "engine/ui/Gui.h"
#include "engine/ui/LayoutPart.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <thread>

static void TellApplication(const std::vector<RawInput>& input) {
    for (auto& event : input) {
        if (auto* focus = std::get_if<FocusInput>(&event)) Scenes::Focus(focus->focused);
        if (auto* pause = std::get_if<PauseInput>(&event)) {
            Sound::SetPaused(pause->paused);
            Scenes::Pause(pause->paused);
        }
        if (std::holds_alternative<QuitInput>(event)) Device::Quit();
    }
}

void GameLoop::Start(const std::string& resources, const std::string& firstScene) {
    Font::Regular(), Font::Bold(); // a missing font ends the start, not every frame
    Resources::SetBuiltIn(std::make_shared<FolderSource>(resources));
    if (!firstScene.empty()) SceneLoad::Start(firstScene);
}

void GameLoop::Advance(float seconds, std::vector<RawInput> input) {
    Clock::Advance(seconds);
    Background::Deliver();
    SceneLoad::Step();
    TellApplication(input);
    Input::Frame(std::move(input));
    Scenes::FixedFrame();
    Scenes::Begin();
    Scenes::Frame();
    RoutineRunner::Pass();
    Tween::Pass();
    Animator::Pass();
    Scenes::LateFrame();
    Sound::Update();
    Scenes::Sweep();
    LayoutPart::Update();
    Gui::Pass();
    Scenes::Sweep();
    LayoutPart::Update(); // what the GUI pass has changed is seen in this frame
    KeyValueStore::TryAgain();
}

void GameLoop::Frame(float seconds, std::vector<RawInput> input, Window* window) {
    Advance(seconds, std::move(input));
    const bool isNew = Changes::drawing;
    if (isNew) Input::LookAgain();
    const QuadList& list = Drawing::Build();
    if (window) window->Show(list, isNew);
}

// Every event up to the one that lets the application go on.
static std::vector<RawInput> WaitForResume(Window& window) {
    std::vector<RawInput> input;
    auto isAwaited = [](const RawInput& event) {
        return std::holds_alternative<PauseInput>(event) || std::holds_alternative<QuitInput>(event);
    };
    while (std::ranges::none_of(input, isAwaited)) {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        std::ranges::move(window.Poll(), std::back_inserter(input));
    }
    return input;
}

// The time since the machine was started. No clock that is set changes it, and unlike steady_clock it goes on while the
// machine sleeps, as the server's does.
static std::chrono::nanoseconds SinceBoot() {
    timespec now;
    clock_gettime(CLOCK_BOOTTIME, &now);
    return std::chrono::seconds(now.tv_sec) + std::chrono::nanoseconds(now.tv_nsec);
}

void GameLoop::Run(Window& window) {
    constexpr float usual = 1 / 60.f, longest = 1 / 3.f;
    auto last = SinceBoot(), next = last;
    bool isPaused = false;
    while (!Device::IsQuitting()) {
        auto input = isPaused ? WaitForResume(window) : window.Poll();
        for (auto& event : input)
            if (auto* pause = std::get_if<PauseInput>(&event)) isPaused = pause->paused;

        const auto now = SinceBoot();
        float seconds = std::chrono::duration<float>(now - std::exchange(last, now)).count();
        if (seconds > longest) { // the application stood still, and nothing should jump
            Clock::Skip(seconds - usual);
            seconds = usual;
        }
        Guard([&] { Frame(seconds, std::move(input), &window); });

        // After a long frame there is nothing to catch up.
        next = std::max<std::chrono::nanoseconds>(next + std::chrono::microseconds(16'667), now);
        std::this_thread::sleep_for(next - SinceBoot());
    }
}

void GameLoop::End() {
    Scenes::Quit();
    SceneLoad::Reset();
    RoutineRunner::Pass(); // lets go of those whose objects have gone
    Tween::Pass();
    Background::Finish();
    Input::Reset();
    Resources::SetBuiltIn(nullptr);
    AnyPerRun::RenewAll();
    Clock::Reset();
}
