#pragma once
#include "engine/input/GestureEvent.h"

namespace Game {

// Hands on what the TapGesture and the TransformGesture on its object recognise.
class CommonGestureCallback : public Component {
public:
    using Callback = Action<const GestureEvent&>;
    Callback tappedCallback;
    Callback transformStartedCallback, transformStateChangedCallback, transformCompletedCallback,
        transformCancelCallback;

    void OnEnabled() override { Listen(true); }
    void OnDisabled() override { Listen(false); }

private:
    void Listen(bool on);
    void OnTapped(const GestureEvent& event) { tappedCallback(event); }
    void OnStarted(const GestureEvent& event);
    void OnChanged(const GestureEvent& event);
    void OnCompleted(const GestureEvent& event);
    void OnCancelled(const GestureEvent& event) { transformCancelCallback(event); }

    bool _nowTrasform = false; // from a start to the next completed end
};

} // namespace Game
