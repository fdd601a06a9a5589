#pragma once
#include "framework/frame/SharedWaits.h"
#include "framework/frame/WaitTimerComponent.h"

namespace Kesh {

struct SecondWait {
    float endTime = 0; // on the real-time clock since the start
    Action<int> endCallback;
    bool Pass() { return endTime <= float(Clock::RealSeconds()); }
    void End(int serial) { endCallback(serial); }
};

// Calls back once after a length of real time, whatever the game's time scale is.
class WaitTimerSecond : private SharedWaits<SecondWait> {
public:
    using WaitEntry = SecondWait;
    int Start(float second, Action<int> callback);
    using SharedWaits::Clear;
    using SharedWaits::Count;
    using SharedWaits::Stop;
};

// The same for one object; its clock stands still while the object is hidden.
class WaitTimerSecondComponent : public WaitTimerComponent {
public:
    FIELDS(WaitTimerComponent, ignoreTimescale)
    bool ignoreTimescale = true;
    int StartTimer(float second, Action<int> callback) { return Wait(totalTime + second, std::move(callback)); }

private:
    float Advance() override {
        return totalTime += ignoreTimescale ? Clock::RealFrameSeconds() : Clock::FrameSeconds();
    }
    float totalTime = 0;
};

} // namespace Kesh
