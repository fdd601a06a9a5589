#include "framework/frame/RepeatTimerFrame.h"
#include "framework/frame/UpdateEventComponent.h"
#include "framework/log/Log.h"

namespace Kesh {

int RepeatTimerFrameUpdateCheck::StartTimer(int frame, Action<int> callback) {
    int serial = (*nextSerial)++;
    entries.Add({{serial, true, std::move(callback)}, frame, frame});
    RegistUpdateEvent();
    return serial;
}

void RepeatTimerFrameUpdateCheck::StopTimer(int serial) {
    WarnUnlessDone(entries.Remove(serial), serial);
    RegistUpdateEvent();
}

void RepeatTimerFrameUpdateCheck::Clear() {
    entries.Clear();
    RegistUpdateEvent();
}

void RepeatTimerFrameUpdateCheck::OnUpdate() {
    auto count = [](RepeatEntry& entry) {
        if (--entry.remainFrame > 0) return;
        entry.remainFrame = entry.frameCount;
        entry.endCallback(entry.serial);
    };
    entries.Run(count, [&] { RegistUpdateEvent(); });
}

void RepeatTimerFrameUpdateCheck::RegistUpdateEvent() {
    if (entries.IsEmpty() != registUpdateEventFlg) return;
    registUpdateEventFlg = !registUpdateEventFlg;
    Action<> handler(this, &RepeatTimerFrameUpdateCheck::OnUpdate);
    registUpdateEventFlg ? UpdateEventComponent::AddUpdate(handler) : UpdateEventComponent::RemoveUpdate(handler);
}

int RepeatTimerFrame::Start(int frame, Action<int> callback) {
    auto onCallback = [held = repeatSerialList, callback](int serial) {
        if (std::ranges::find(*held, serial) == held->end()) Log::Error("管理していないシリアル値。serial:{0}", serial);
        callback(serial);
    };
    int serial = repeatCheck->StartTimer(frame, {holdsAll, onCallback});
    repeatSerialList->push_back(serial);
    return serial;
}

void RepeatTimerFrame::Stop(int serial) {
    if (std::erase(*repeatSerialList, serial))
        repeatCheck->StopTimer(serial);
    else
        Log::Warning("管理していないシリアル値。serial:{0}", serial);
}

void RepeatTimerFrame::Clear() {
    for (int serial : *repeatSerialList) repeatCheck->StopTimer(serial);
    repeatSerialList->clear();
}

} // namespace Kesh
