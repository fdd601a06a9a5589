#include "server/api/ServerWait.h"
#include "app/scene/SceneBase.h"
#include "engine/draw/Image.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "server/api/ServerApiManager.h"

namespace Game {

struct ScreenHold {
    static constexpr float usual = 0.5f, fade = 0.2f; // seconds
    static constexpr float dark = 0.5f;

    const std::vector<Ref<SceneObject>> blockers = ServerApiManager::CreateSceneBlockers(); // they go with their screen

    Ref<Image> Shade() const { // of the first, which lies above all others
        return blockers.empty() || !blockers.front() ? nullptr : blockers.front()->GetBelow<Image>();
    }

    ScreenHold() {
        if (const auto shade = Shade()) Tween::Delay(shade, usual, [=] { Tween::Alpha(shade, dark, fade); });
    }
    ~ScreenHold() {
        const auto& screen = *SceneBase::scene;
        if (ServerApiManager::HasHungUp() || (screen && screen->isBeingLeft))
            return; // it stays dark up to the next one
        const auto shade = Shade();
        const bool isDark = shade && shade->color->a > 0;
        if (isDark) {
            Input::AwaitGlance(); // he may have tapped on all the time
            FadeOut(shade);
        }
        ServerApiManager::DestroySceneBlockers({blockers.begin() + isDark, blockers.end()});
    }

    // The player can go on at once. A window that opens now darkens the screen in the same time: nothing flashes.
    void FadeOut(const Ref<Image>& shade) const {
        blockers.front()->Find("TouchBlocker")->Destroy();
        Tween::Alpha(shade, 0, fade).OnComplete({blockers.front(), &SceneObject::Destroy});
    }
};
static PerRun<std::weak_ptr<ScreenHold>> current;

ServerWait::ServerWait() : _hold(current->lock()) {
    if (ServerApiManager::HasHungUp()) return; // nothing comes any more
    if (!_hold || !_hold->Shade()) current = _hold = std::make_shared<ScreenHold>();
}

// Another wait, or the way to another screen, may follow in this frame: nothing flickers in between.
ServerWait::~ServerWait() {
    if (const auto shade = _hold ? _hold->Shade() : nullptr) Tween::Delay(shade, 0, [hold = _hold] {});
}

} // namespace Game
