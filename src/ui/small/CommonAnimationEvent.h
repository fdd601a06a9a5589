#pragma once
#include "engine/scene/SceneObject.h"

namespace Game {

// Tells code how far the clip on its object is. The clip calls these by their names.
class CommonAnimationEvent : public Component {
public:
    MESSAGES(Component, StartAnimation, NextAnimation, EndAnimation, DestroyOwn)

    Action<Ref<SceneObject>> OnAnimationStart;
    Action<> OnNextStep, OnAnimationEnd;

    void StartAnimation() { OnAnimationStart(Object()); }
    void NextAnimation() { OnNextStep(); }
    void EndAnimation() { OnAnimationEnd(); }
    void DestroyOwn() { Object()->Destroy(); }
};

} // namespace Game
