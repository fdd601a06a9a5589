#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"

// Darkens what lies behind it and takes its touches: behind every window, and while a screen is busy. It takes the back
// key of the screen, too.
class TouchBlocker : public Component {
public:
    FIELDS(Component, _fadeAlpha, _fadeTime, takesBackKey)

    static constexpr const char* _touchObjName = "TouchBlocker";
    static Ref<SceneObject> AttachTouchBlocker(const Ref<SceneObject>& parent); // over all of it, not blocking yet

    static bool IsAny(); // that is active and takes the back key

    bool takesBackKey = true;
    void SetBlock(bool enable); // touches are taken until it has faded out
    void CloseAndDestroy();
    void SetRectFromTarget(const Ref<SceneObject>& target);

private:
    void Fade(float alpha, Action<> then);

    float _fadeAlpha = 0.5f;
    float _fadeTime = 0.2f; // seconds
    Tween _fade;
};
