#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"

namespace Kesh {

// The one place from which the framework's work of each frame starts. Its object is made at the first use and stays
// until the application ends; its callbacks run in the order in which they were added.
class UpdateEventComponent : public Component {
public:
    static void AddUpdate(Action<> callback) { Change(&UpdateEventComponent::onUpdate, callback, true); }
    static void RemoveUpdate(Action<> callback) { Change(&UpdateEventComponent::onUpdate, callback, false); }
    static void AddFixedUpdate(Action<> callback) { Change(&UpdateEventComponent::onFixedUpdate, callback, true); }
    static void RemoveFixedUpdate(Action<> callback) { Change(&UpdateEventComponent::onFixedUpdate, callback, false); }
    static void AddApplicationPause(Action<bool> callback) {
        Change(&UpdateEventComponent::onApplicationPause, callback, true);
    }
    static void RemoveApplicationPause(Action<bool> callback) {
        Change(&UpdateEventComponent::onApplicationPause, callback, false);
    }
    static bool hasFocus();

    void OnCreated() override;
    void OnFrame() override { onUpdate(); }
    void OnFixedFrame() override { onFixedUpdate(); }
    void OnAppPause(bool paused) override { onApplicationPause(paused); }
    void OnAppFocus(bool focused) override;

private:
    static Ref<UpdateEventComponent> Get();
    template <class... Arguments>
    static void Change(
        Event<Arguments...> UpdateEventComponent::* list, const Action<Arguments...>& callback, bool add);

    static inline PerRun<bool> componentMadeFlg;
    static inline Ref<UpdateEventComponent> updateEventComponent;
    Event<> onUpdate, onFixedUpdate;
    Event<bool> onApplicationPause, onApplicationFocus;
    bool focusFlg = true;
};

} // namespace Kesh
