#pragma once
#include "units/enhance/window/UnitTrainingMoneyWindow.h"

namespace Game {

// What a sale brings, with a warning when the player could not keep all of it.
struct SellMoneyView {
    Ref<UnitTrainingMoneyWindow> window;
    Ref<SceneObject> warning;
    FIELDS(NoBase, window, warning)

    void Show(int sellMoney) const;
};

} // namespace Game
