#pragma once
#include "engine/draw/CanvasGroup.h"
#include "framework/frame/FrameCoroutine.h"

namespace Kesh {

// Lets an object with a canvas group come and go, one animation at a time. A derived class says how, and calls
// EndAnimation when it is there.
class ShowHideAnim : public Component {
public:
    enum class AnimationState : int { None, Show, Hide };

    AnimationState animationState = AnimationState::None;
    Event<bool> onAnimation; // one begins, one has ended; nothing of an end that came by Skip

    void Show(Action<> action) { Play(AnimationState::Show, std::move(action)); }
    void Hide(Action<> action) { Play(AnimationState::Hide, std::move(action)); }
    void Skip();                                    // puts the object where the animation leads; its action never runs
    void EndAnimation() { animationEndFlg = true; } // with the next step

    float alpha() const { return Group()->alpha; }
    void SetAlpha(float alpha) { Group()->alpha = alpha; }

    void OnCreated() override { Initialize(); }

protected:
    virtual void OnInitialize() {}
    virtual void OnShowStart() {}
    virtual void OnShowEnd() {}
    virtual void OnShowProgress() {}
    virtual void OnHideStart() {}
    virtual void OnHideEnd() {}
    virtual void OnHideProgress() {}

private:
    void Initialize();
    void Play(AnimationState state, Action<> action);
    Routine Animate(AnimationState state, Action<> action);
    void End(AnimationState state);
    Ref<CanvasGroup> Group() const;

    FrameCoroutine frameCoroutine;
    bool animationEndFlg = false, isInitialized = false;
};

} // namespace Kesh
