/*
 * Smooths the frame rate in every frame, but renews the shown text only when a timer ends, which
 * OnWaitTimer then starts again.
 */
#include "framework/debug/DebugGUIFPS.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Gui.h"

#include <cmath>

namespace Kesh {
CLASS(DebugGUIFPS)

void DebugGUIFPS::OnCreated() {
    waitTimer = Object()->Add<WaitTimerSecondComponent>();
    StartTimer();
}

void DebugGUIFPS::OnFrame() {
    const double now = Clock::RealSeconds(), passed = now - std::exchange(lastUpdateRealTime, now);
    const float sample = passed > 0.001 ? float(1 / passed) : 0;
    // With an alpha of 0.1, an average of 60 and a sample of 30 give 57.
    updatePerRealtimeSecond += updateAlpha * (sample - updatePerRealtimeSecond);
}

void DebugGUIFPS::OnWaitTimer(int) {
    strText = Format("fps:{0}", int(std::nearbyint(updatePerRealtimeSecond)));
    StartTimer();
}

void DebugGUIFPS::OnGuiPass() {
    Gui::Box(GetDrawRect(), strText);
}

} // namespace Kesh
