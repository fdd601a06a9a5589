#pragma once
#include "engine/draw/Shown.h"
#include "engine/draw/View.h"

// Fades an object with all below it, and can let touches fall through them to what lies behind.
class CanvasGroup : public ViewChange {
public:
    FIELDS(Component, alpha, takesInput)

    Shown<float> alpha = 1;
    bool takesInput = true;

    void Apply(View& view) const override {
        view.alpha *= alpha;
        view.takesTouches = view.takesTouches && takesInput;
    }
};
