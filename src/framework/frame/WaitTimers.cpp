#include "framework/frame/WaitTimerFrame.h"
#include "framework/frame/WaitTimerSecond.h"

#include "engine/scene/ClassInfo.h"

namespace Kesh {
CLASS(WaitTimerFrameComponent)
CLASS(WaitTimerSecondComponent)

int WaitTimerFrame::Start(int frame, Action<int> callback) {
    return SharedWaits::Start({frame, std::move(callback)});
}

int WaitTimerSecond::Start(float second, Action<int> callback) {
    return SharedWaits::Start({float(Clock::RealSeconds()) + second, std::move(callback)});
}

int WaitTimerComponent::Wait(float endTime, Action<int> callback) {
    int serial = AddListener({this, &WaitTimerComponent::OnPass});
    waitDictionary.emplace(serial, WaitEntry{endTime, std::move(callback)});
    return serial;
}

void WaitTimerComponent::StopTimer(int serial) {
    waitDictionary.erase(serial);
    RemoveListener(serial);
}

void WaitTimerComponent::Clear() {
    ClearListener();
    waitDictionary.clear();
}

void WaitTimerComponent::OnFrame() {
    now = Advance();
    OnListenerUpdate();
}

void WaitTimerComponent::OnPass(int serial) {
    auto found = waitDictionary.find(serial);
    if (found == waitDictionary.end()) {
        Log::Warning("Can not find out serial:{0}", serial);
        return RemoveListener(serial);
    }
    if (found->second.endTime > now) return;
    auto ended = std::move(found->second);
    RemoveListener(serial);
    waitDictionary.erase(found);
    ended.endCallback(serial);
}

} // namespace Kesh
