#pragma once
#include "engine/core/Report.h"
#include "engine/input/PointerHandlers.h"

namespace engine {
// Calls it in every component of the object that handles such events now.
template <class Handler, class Call> void ForHandlers(const Ref<SceneObject>& object, Call&& call) {
    if (!object) return;
    auto& components = object->Components();
    for (size_t i = 0; i < components.size(); ++i) // a handler may add components
        if (auto* handler = dynamic_cast<Handler*>(components[i].get()); handler && components[i]->IsActiveAndEnabled())
            call(*handler);
}

template <class Handler>
void Send(const Ref<SceneObject>& object, void (Handler::*call)(const PointerEvent&), const PointerEvent& event) {
    ForHandlers<Handler>(object, [&](Handler& handler) { Guard([&] { (handler.*call)(event); }); });
}

template <class Handler> bool Handles(const Ref<SceneObject>& object) {
    bool handles = false;
    ForHandlers<Handler>(object, [&](Handler&) { handles = true; });
    return handles;
}

// The object itself or the nearest one above it that handles such events; none when there is none.
template <class Handler> Ref<SceneObject> Taker(Ref<SceneObject> object) {
    while (object && !Handles<Handler>(object)) object = object->Parent();
    return object;
}
} // namespace engine
