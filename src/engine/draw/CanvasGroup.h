#pragma once
#include "engine/draw/Shown.h"
#include "engine/draw/View.h"

// Fades an object with all below it, and tells which touches they take.
class CanvasGroup : public ViewChange {
public:
    FIELDS(Component, alpha, takesInput, takesLateTaps)

    Shown<float> alpha = 1;
    bool takesInput = true;     // otherwise they fall through to what lies behind
    bool takesLateTaps = false; // of who began on another screen and taps on; only where nothing is spent

    void Apply(View& view) const override {
        view.alpha *= alpha;
        view.takesTouches = view.takesTouches && takesInput;
    }
};
