#include "framework/frame/UpdateEventComponent.h"
#include "engine/scene/SceneObject.h"
#include "framework/log/Log.h"

namespace Kesh {
CLASS(UpdateEventComponent)

Ref<UpdateEventComponent> UpdateEventComponent::Get() {
    if (!componentMadeFlg && !updateEventComponent) {
        auto object = SceneObject::Make("_UpdateEventComponentObject");
        object->Add<UpdateEventComponent>();
        object->Persist();
    }
    return updateEventComponent;
}

void UpdateEventComponent::Change(const std::function<void(UpdateEventComponent& hub)>& change) {
    if (auto hub = Get()) return change(*hub);
    Log::Info("Failure"); // the application is ending
}

bool UpdateEventComponent::hasFocus() {
    auto hub = Get();
    return hub && hub->focusFlg;
}

void UpdateEventComponent::OnCreated() {
    if (updateEventComponent) return Log::Info("UpdateEventComponent Already Exists");
    componentMadeFlg = true;
    updateEventComponent = this;
}

void UpdateEventComponent::OnAppFocus(bool focused) {
    focusFlg = focused;
    onApplicationFocus(focused);
}

} // namespace Kesh
