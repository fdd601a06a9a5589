#pragma once
#include "engine/scene/SceneObject.h"

namespace Game {

// Keeps its object on the part of the screen that no notch covers, or on a whole view.
class SafeAreaFitter : public Component {
public:
    enum class FittingMode : int { DISABLE, SCREEN_AREA, SAFE_AREA };
    FIELDS(Component, _referenceRT, _fittingMode)

    void OnFrame() override;

    // The screen in units of a view that fills it; without one a unit is a pixel.
    static Rect GetScreenSafeAreaRect(); // in pixels
    static Vector2 GetViewScreenRatio(const Ref<SceneObject>& referenceRT);
    static Rect GetViewScreenRect(const Ref<SceneObject>& referenceRT);
    static Rect GetViewSafeAreaRect(const Ref<SceneObject>& referenceRT);

private:
    void Fit(Vector2 size, Vector2 offset);

    Ref<SceneObject> _referenceRT; // the view
    FittingMode _fittingMode = FittingMode::DISABLE;
};

} // namespace Game
