#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"

namespace Kesh {

// The one place from which the framework's work of each frame starts. Its object is made at the first use and stays
// until the application ends; its callbacks run in the order in which they were added.
class UpdateEventComponent : public Component {
public:
    static void AddUpdate(Action<> callback) {
        Change([&](auto& hub) { hub.onUpdate += callback; });
    }
    static void RemoveUpdate(Action<> callback) {
        Change([&](auto& hub) { hub.onUpdate -= callback; });
    }
    static void AddFixedUpdate(Action<> callback) {
        Change([&](auto& hub) { hub.onFixedUpdate += callback; });
    }
    static void RemoveFixedUpdate(Action<> callback) {
        Change([&](auto& hub) { hub.onFixedUpdate -= callback; });
    }
    static void AddApplicationPause(Action<bool> callback) {
        Change([&](auto& hub) { hub.onApplicationPause += callback; });
    }
    static void RemoveApplicationPause(Action<bool> callback) {
        Change([&](auto& hub) { hub.onApplicationPause -= callback; });
    }
    static bool hasFocus();

    void OnCreated() override;
    void OnFrame() override { onUpdate(); }
    void OnFixedFrame() override { onFixedUpdate(); }
    void OnAppPause(bool paused) override { onApplicationPause(paused); }
    void OnAppFocus(bool focused) override;

private:
    static Ref<UpdateEventComponent> Get();
    static void Change(const std::function<void(UpdateEventComponent& hub)>& change);

    static inline PerRun<bool> componentMadeFlg;
    static inline Ref<UpdateEventComponent> updateEventComponent;
    Event<> onUpdate, onFixedUpdate;
    Event<bool> onApplicationPause, onApplicationFocus;
    bool focusFlg = true;
};

} // namespace Kesh
