/*
 * Listen() both adds and removes the handlers as the component is enabled and disabled, so the two
 * always cover the same events. Taps are handed straight on, while changes of a transform pass
 * only after a start.
 */
#include "ui/small/CommonGestureCallback.h"
#include "engine/input/TapGesture.h"
#include "engine/input/TransformGesture.h"

namespace Game {
CLASS(CommonGestureCallback)

void CommonGestureCallback::Listen(bool on) {
    using Self = CommonGestureCallback;
    auto listen = [&](Event<const GestureEvent&>& event, void (Self::*handler)(const GestureEvent&)) {
        // Built anew in each call, so removal relies on callbacks being equal when object and
        // method are.
        const Callback callback(this, handler);
        on ? event += callback : event -= callback;
    };
    // Either gesture may be absent; its callbacks then stay silent.
    if (auto tap = Object()->Get<TapGesture>()) listen(tap->tapped, &Self::OnTapped);
    if (auto transform = Object()->Get<TransformGesture>()) {
        listen(transform->started, &Self::OnStarted);
        listen(transform->changed, &Self::OnChanged);
        listen(transform->completed, &Self::OnCompleted);
        listen(transform->cancelled, &Self::OnCancelled);
    }
}

void CommonGestureCallback::OnStarted(const GestureEvent& event) {
    _nowTrasform = true;
    transformStartedCallback(event);
}

void CommonGestureCallback::OnChanged(const GestureEvent& event) {
    // Drops changes whose start was not seen, as can happen when the component is enabled amid a
    // gesture.
    if (_nowTrasform) transformStateChangedCallback(event);
}

void CommonGestureCallback::OnCompleted(const GestureEvent& event) {
    _nowTrasform = false;
    transformCompletedCallback(event);
}

} // namespace Game
