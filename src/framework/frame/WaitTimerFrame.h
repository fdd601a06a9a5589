#pragma once
#include "framework/frame/SharedWaits.h"
#include "framework/frame/WaitTimerComponent.h"

namespace Kesh {

struct FrameWait {
    int remainFrame = 0;
    Action<int> endCallback;
    bool Pass() { return --remainFrame <= 0; }
    void End(int serial) { endCallback(serial); }
};

// Calls back once, at the pass of that number; one or less is the next one.
class WaitTimerFrame : private SharedWaits<FrameWait> {
public:
    using WaitEntry = FrameWait;
    int Start(int frame, Action<int> callback);
    using SharedWaits::Clear;
    using SharedWaits::Count;
    using SharedWaits::Stop;
};

// The same for one object: only the frames in which it is shown count, and the timers go with it.
class WaitTimerFrameComponent : public WaitTimerComponent {
public:
    int StartTimer(int frame, Action<int> callback) { return Wait(float(totalFrame + frame), std::move(callback)); }

private:
    float Advance() override { return float(++totalFrame); }
    int totalFrame = 0;
};

} // namespace Kesh
