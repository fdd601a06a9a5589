#include "framework/frame/UpdateEventListener.h"
#include "framework/frame/UpdateEventComponent.h"
#include "framework/log/Log.h"

namespace Kesh {

int UpdateEventListener::AddListener(Action<int> callback) {
    int serial = (*nextSerial)++;
    entries.Add({serial, true, std::move(callback)});
    RegistUpdateEvent();
    return serial;
}

void UpdateEventListener::RemoveListener(int serial) {
    entries.Remove(serial);
    RegistUpdateEvent();
}

void UpdateEventListener::Clear() {
    entries.Clear();
    RegistUpdateEvent();
}

void UpdateEventListener::OnUpdate() {
    entries.Run([](auto& entry) { entry.endCallback(entry.serial); }, [&] { RegistUpdateEvent(); });
}

void UpdateEventListener::RegistUpdateEvent() {
    if (entries.IsEmpty() != registUpdateEventFlg) return;
    registUpdateEventFlg = !registUpdateEventFlg;
    Action<> handler(this, &UpdateEventListener::OnUpdate);
    switch (updateEventType) {
    case UpdateEventType::Update:
        return registUpdateEventFlg ? UpdateEventComponent::AddUpdate(handler)
                                    : UpdateEventComponent::RemoveUpdate(handler);
    case UpdateEventType::FixedUpdate:
        return registUpdateEventFlg ? UpdateEventComponent::AddFixedUpdate(handler)
                                    : UpdateEventComponent::RemoveFixedUpdate(handler);
    }
    Log::Error("不明なタイプ updateEventType:{0}", int(updateEventType));
}

} // namespace Kesh
