/*
 * Turns presses, drags and the wheel into steps of scale and movement. Presses and releases keep
 * the list of fingers, the first drag starts the gesture, and each drag of a finger reports how
 * the middle and the spread of all of them changed. It ends with the last finger or when the
 * component is disabled.
 */
#include "engine/input/TransformGesture.h"
#include "engine/input/Input.h"

#include <algorithm>
#include <cmath>

CLASS(TransformGesture)

static constexpr float wheelLine = 1.1f; // as a factor

void TransformGesture::OnPointerDown(const PointerEvent& event) {
    _fingers.push_back({event.finger, Input::PointOn(*Object(), event.position)});
}

void TransformGesture::OnPointerUp(const PointerEvent& event) {
    std::erase_if(_fingers, [&](auto& finger) { return finger.number == event.finger; });
    if (_fingers.empty()) End(event.isCancelled ? cancelled : completed);
}

void TransformGesture::OnBeginDrag(const PointerEvent&) {
    if (_fingers.empty()) return; // the press went to something in front: its end will not come here
    if (!std::exchange(_isRunning, true)) started({.sender = this});
}

void TransformGesture::OnDrag(const PointerEvent& event) {
    auto finger = std::ranges::find(_fingers, event.finger, &Finger::number);
    if (finger == _fingers.end() || !_isRunning) return;
    // Both are measured before the finger gets its new place. With fingers at x 0 and 10 the
    // middle is 5 and the spread 5; when the second goes to 20, both become 10: scale 2, movement
    // 5. A single finger has no spread, so its scale stays 1.
    Vector2 middle = Middle();
    float spread = Spread();
    finger->place = Input::PointOn(*Object(), event.position);
    bool pinches = spread > 0 && Spread() > 0;
    changed({.sender = this, .scale = pinches ? Spread() / spread : 1, .movement = Middle() - middle});
}

bool TransformGesture::OnScroll(const PointerEvent& event) {
    // During a running gesture the wheel only adds a change; otherwise it makes a whole gesture of
    // its own.
    bool isAlone = !_isRunning;
    if (isAlone) started({.sender = this});
    changed({.sender = this, .scale = std::pow(wheelLine, event.scroll.y)});
    if (isAlone) completed({.sender = this});
    return true;
}

void TransformGesture::OnDisabled() {
    _fingers.clear();
    End(cancelled);
}

void TransformGesture::End(const Event<const GestureEvent&>& event) {
    // Without a drag nothing was started, so nothing is told to end.
    if (std::exchange(_isRunning, false)) event({.sender = this});
}

Vector2 TransformGesture::Middle() const {
    Vector2 sum;
    for (auto& finger : _fingers) sum = sum + finger.place;
    return sum * (1 / float(_fingers.size()));
}

float TransformGesture::Spread() const {
    float sum = 0;
    Vector2 middle = Middle();
    for (auto& finger : _fingers) sum += std::hypot(finger.place.x - middle.x, finger.place.y - middle.y);
    return sum / float(_fingers.size());
}
