#pragma once
#include "engine/core/PerRun.h"
#include "framework/frame/WaitEntries.h"

#include <memory>

namespace Kesh {

// Counts the frames for all repeating timers.
class RepeatTimerFrameUpdateCheck : public Watched {
public:
    int StartTimer(int frame, Action<int> callback);
    void StopTimer(int serial);
    void Clear();

private:
    struct RepeatEntry : WaitEntry {
        int frameCount = 0, remainFrame = 0;
    };
    void OnUpdate();
    void RegistUpdateEvent();

    static inline PerRun<int> nextSerial;
    WaitEntries<RepeatEntry> entries;
    bool registUpdateEventFlg = false;
};

// Timers that call back every so many frames until they are stopped, also when their owner is dropped.
class RepeatTimerFrame {
public:
    int Start(int frame, Action<int> callback);
    void Stop(int serial);
    void Clear();

private:
    static inline PerRun<RepeatTimerFrameUpdateCheck> repeatCheck;
    std::shared_ptr<std::vector<int>> repeatSerialList = std::make_shared<std::vector<int>>();
};

} // namespace Kesh
