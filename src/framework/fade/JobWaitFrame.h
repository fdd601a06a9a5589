#pragma once
#include "framework/fade/Job.h"
#include "framework/frame/WaitTimerFrame.h"

namespace Kesh {

class JobWaitFrame : public Job {
public:
    explicit JobWaitFrame(int frame = 0) : waitFrame(frame) {}
    int waitFrame;

    void Start() override { waitTimer.Start(waitFrame, {this, &JobWaitFrame::OnEndWait}); }
    void Skip() override { waitTimer.Clear(); }

private:
    void OnEndWait(int) { InvokeEndCallback(); }
    WaitTimerFrame waitTimer;
};

} // namespace Kesh
