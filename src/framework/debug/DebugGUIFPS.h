#pragma once
#include "framework/debug/DebugPivot.h"
#include "framework/frame/WaitTimerSecond.h"

namespace Kesh {

// Shows how many frames a second the game draws.
class DebugGUIFPS : public Component {
public:
    using Pivot = DebugPivot;
    static constexpr float RectWidth = 60, RectHeight = 26;
    FIELDS(Component, pivot, updateInterval, updateAlpha)

    Pivot pivot = Pivot::LeftTop;
    float updateInterval = 0.1f; // seconds between two texts
    float updateAlpha = 0.1f;    // how much the newest frame counts

    void OnWaitTimer(int serial);
    Rect GetDrawRect() const { return RectAtPivot(pivot, {0, 0, RectWidth, RectHeight}); }
    const std::string& Text() const { return strText; }

    void OnCreated() override;
    void OnFrame() override;
    void OnGuiPass() override;

private:
    void StartTimer() { waitTimer->StartTimer(updateInterval, {this, &DebugGUIFPS::OnWaitTimer}); }
    float updatePerRealtimeSecond = 0;
    double lastUpdateRealTime = 0;
    Ref<WaitTimerSecondComponent> waitTimer;
    std::string strText;
};

} // namespace Kesh
