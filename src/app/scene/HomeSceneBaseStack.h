#pragma once
#include "engine/core/Shared.h"

namespace Game {

// What a screen is opened with, and what it needs to be opened again on the way back. Each screen derives its own.
struct HomeSceneBaseStack {
    virtual ~HomeSceneBaseStack() = default;
};

} // namespace Game
