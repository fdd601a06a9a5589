#pragma once
#include "engine/scene/Routine.h"
#include "framework/frame/SharedWaits.h"

namespace Kesh {

struct RoutineEntry {
    Routine routine;
    bool Pass() { return !routine.Step(); }
    void End(int) {}
};

// Runs routines one step a frame: every wait in them lasts one pass, and the first step is never part of `Start`.
class FrameCoroutine : private SharedWaits<RoutineEntry> {
public:
    int Start(Routine routine);
    void Stop(const Routine& routine);
    using SharedWaits::Clear;
    using SharedWaits::Count; // of those that have not finished or been stopped
};

} // namespace Kesh
