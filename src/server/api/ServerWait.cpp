#include "server/api/ServerWait.h"
#include "engine/draw/Image.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "server/api/ServerApiManager.h"

namespace Game {

static PerRun<uint64_t> lastDarkFrame;

struct ScreenHold {
    const std::vector<Ref<SceneObject>> blockers = ServerApiManager::CreateSceneBlockers(); // they go with their screen

    Ref<Image> Shade() const { // of the first, which lies above all others
        return blockers.empty() || !blockers.front() ? nullptr : blockers.front()->GetBelow<Image>();
    }

    ScreenHold() {
        constexpr float usual = 0.5f, fade = 0.2f; // seconds
        constexpr float dark = 0.5f;
        const auto shade = Shade();
        if (!shade) return;
        if (lastDarkFrame == Clock::FrameNumber())
            shade->SetAlpha(dark); // one wait follows another, and nothing flickers
        else
            Tween::Delay(shade, usual, [=] { Tween::Alpha(shade, dark, fade); });
    }
    ~ScreenHold() {
        if (ServerApiManager::HasHungUp()) return; // it stays dark up to the title
        if (const auto shade = Shade(); shade && shade->color->a > 0) {
            lastDarkFrame = Clock::FrameNumber();
            Input::AwaitGlance(); // he may have tapped on all the time
        }
        ServerApiManager::DestroySceneBlockers(blockers);
    }
};
static PerRun<std::weak_ptr<ScreenHold>> current;

ServerWait::ServerWait() : _hold(current->lock()) {
    if (!_hold || !_hold->Shade()) current = _hold = std::make_shared<ScreenHold>();
}

} // namespace Game
