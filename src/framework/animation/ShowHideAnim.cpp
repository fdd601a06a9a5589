/*
 * Runs a show or a hide as a routine over the derived class's hooks: start, progress once a frame
 * until EndAnimation has raised the flag, then end. Play skips what still runs, so two animations
 * never overlap.
 */
#include "framework/animation/ShowHideAnim.h"
#include "framework/util/Util.h"

namespace Kesh {

void ShowHideAnim::Initialize() {
    if (!std::exchange(isInitialized, true)) OnInitialize();
}

Ref<CanvasGroup> ShowHideAnim::Group() const {
    return Util::GetComponent<CanvasGroup>(Object());
}

void ShowHideAnim::Play(AnimationState state, Action<> action) {
    Skip();
    Routine routine = Animate(state, std::move(action));
    // The first step runs inside Play, so an object that is to be shown is at alpha 0 at once.
    if (routine.Step()) frameCoroutine.Start(routine);
}

Routine ShowHideAnim::Animate(AnimationState state, Action<> action) {
    const bool shows = state == AnimationState::Show;
    onAnimation(true);
    if (shows) SetAlpha(0);
    animationState = state;
    animationEndFlg = false;
    shows ? OnShowStart() : OnHideStart();
    while (!animationEndFlg) {
        shows ? OnShowProgress() : OnHideProgress();
        co_await NextFrame();
    }
    End(state);
    onAnimation(false);
    action();
}

void ShowHideAnim::End(AnimationState state) {
    // Cleared before the hook, so a Skip from inside it returns at once.
    animationState = AnimationState::None;
    state == AnimationState::Show ? OnShowEnd() : OnHideEnd();
}

void ShowHideAnim::Skip() {
    Initialize();
    if (animationState == AnimationState::None) return;
    frameCoroutine.Clear();
    End(animationState);
}

} // namespace Kesh
