#include "framework/frame/UpdateEventListenerComponent.h"
#include "framework/log/Log.h"

namespace Kesh {

void WarnUnlessDone(Removal removal, int serial) {
    if (removal == Removal::Unknown) Log::Warning("serial:{0} 管理されていないシリアル値", serial);
    if (removal == Removal::AlreadyStopped) Log::Warning("serial:{0} すでに停止予約済みシリアル値", serial);
}

int UpdateEventListenerComponent::AddListener(Action<int> callback) {
    int serial = (*nextSerial)++;
    entries.Add({serial, true, std::move(callback)});
    return serial;
}

void UpdateEventListenerComponent::RemoveListener(int serial) {
    WarnUnlessDone(entries.Remove(serial), serial);
}

void UpdateEventListenerComponent::ClearListener() {
    entries.Clear();
}

void UpdateEventListenerComponent::OnListenerUpdate() {
    entries.Run([](auto& entry) { entry.endCallback(entry.serial); }, [] {});
}

} // namespace Kesh
