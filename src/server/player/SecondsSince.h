#pragma once
#include "engine/time/Clock.h"

namespace Game {

// Whole seconds since a reply came; none when the device's clock was set back.
inline int64_t SecondsSince(Clock::Time time) {
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(Clock::Now() - time).count();
    return seconds > 0 ? seconds : 0;
}

// Those that are left until then, with one that has begun; none when it has passed.
inline int64_t SecondsUntil(Clock::Time time) {
    const auto seconds = std::chrono::ceil<std::chrono::seconds>(time - Clock::Now()).count();
    return seconds > 0 ? seconds : 0;
}

} // namespace Game
