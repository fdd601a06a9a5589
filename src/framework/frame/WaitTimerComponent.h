#pragma once
#include "framework/frame/UpdateEventListenerComponent.h"

namespace Kesh {

// One-shot timers on a clock that only runs while the object is shown; a derived class says how the clock counts.
class WaitTimerComponent : public UpdateEventListenerComponent {
public:
    void StopTimer(int serial);
    void Clear();
    int Count() const { return int(waitDictionary.size()); }
    void OnFrame() override;

protected:
    int Wait(float endTime, Action<int> callback);
    virtual float Advance() = 0; // one frame more; the time then

private:
    struct WaitEntry {
        float endTime = 0;
        Action<int> endCallback;
    };
    void OnPass(int serial);
    std::map<int, WaitEntry> waitDictionary;
    float now = 0;
};

} // namespace Kesh
