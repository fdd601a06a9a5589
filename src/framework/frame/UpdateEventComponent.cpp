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

template <class... Arguments>
void UpdateEventComponent::Change(
    Event<Arguments...> UpdateEventComponent::* list, const Action<Arguments...>& callback, bool add) {
    auto hub = Get();
    if (!hub) return Log::Info("Failure");
    if (add)
        (*hub).*list += callback;
    else
        (*hub).*list -= callback;
}
template void UpdateEventComponent::Change(Event<> UpdateEventComponent::*, const Action<>&, bool);
template void UpdateEventComponent::Change(Event<bool> UpdateEventComponent::*, const Action<bool>&, bool);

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
