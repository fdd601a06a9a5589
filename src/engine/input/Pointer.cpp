#include "engine/input/Pointer.h"
#include "engine/core/PerRun.h"
#include "engine/draw/Canvas.h"
#include "engine/input/DragThreshold.h"
#include "engine/input/Input.h"
#include "engine/input/Send.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

using engine::Send;
using engine::Taker;

bool PointerEvent::IsFurtherThan(float pixels) const {
    Vector2 way = position - pressPosition;
    return std::hypot(way.x, way.y) >= pixels;
}

namespace {
// Where the player pressed last, with the mouse or a finger, and the scene that takes a press there.
struct LastPress {
    static constexpr double longAgo = -1;
    Vector2 place;
    uint32_t scene = 0;
    // When something new came there, in the game's time: while the game stands still, nobody sees anything.
    double since = longAgo;
};
PerRun<LastPress> last;

uint32_t SceneOf(const Ref<SceneObject>& front) {
    return front ? Scenes::Of(*front) : last->scene;
}

// A player who taps twice in one place, while a screen or a window opens, doesn't mean what has come there. So a press
// in the place of the last one counts only when that stood there long enough to be seen.
bool HasSeen(Vector2 position, const Ref<SceneObject>& front) {
    constexpr double glance = 0.4; // seconds
    constexpr float thumb = 100;   // units; two presses in one place are never at the same point
    const Vector2 way = position - last->place;
    if (std::hypot(way.x, way.y) >= thumb * Canvas::Scale()) last->since = LastPress::longAgo;
    last->place = position;
    last->scene = SceneOf(front);
    return Clock::GameSeconds() - Clock::FrameSeconds() - last->since >= glance; // the press was before this frame
}
} // namespace

void Pointer::LookAtLastPress() {
    const uint32_t scene = SceneOf(Input::ObjectAt(last->place));
    if (std::exchange(last->scene, scene) != scene) AwaitGlance();
}

void Pointer::AwaitGlance() {
    last->since = Clock::GameSeconds();
}

void Pointer::Take(const PointerInput& input) {
    MoveTo(input.position);
    switch (input.phase) {
    case PointerInput::Phase::move: break;
    case PointerInput::Phase::down: Press(); break;
    case PointerInput::Phase::up: Release(false); break;
    case PointerInput::Phase::cancelled: Release(true); break;
    }
}

void Pointer::MoveTo(Vector2 position) {
    _event.delta = position - _event.position;
    _event.position = position;
    LookAgain();
    if (!_isDown || _event.delta == Vector2()) return;

    if (_mayBeDragged && _event.IsFurtherThan(DragThreshold::Pixels())) BeginDrag();
    Send(_event.dragged, &DragHandler::OnDrag, _event);
}

void Pointer::Press() {
    if (std::exchange(_isDown, true)) return;
    _event.pressPosition = _event.position;
    if (!HasSeen(_event.position, _front)) return;
    _pressed = Taker<PressHandler>(_front);
    _mayBeDragged = Taker<DragHandler>(_front);
    bool isDrag = false;
    engine::ForHandlers<DragHandler>(_mayBeDragged, [&](DragHandler& handler) { isDrag |= handler.DragsAtOnce(); });
    if (isDrag && _pressed != _mayBeDragged) _pressed = nullptr;

    Input::Select(_pressed);
    Send(_pressed, &PressHandler::OnPointerDown, _event);
    Send(_mayBeDragged, &DragHandler::OnPotentialDrag, _event);
    if (isDrag) BeginDrag();
}

void Pointer::BeginDrag() {
    _event.dragged = std::exchange(_mayBeDragged, nullptr);
    Send(_event.dragged, &DragHandler::OnBeginDrag, _event);
    if (_pressed != _event.dragged) Send(std::exchange(_pressed, nullptr), &PressHandler::OnPointerUp, _event);
}

void Pointer::Release(bool cancelled) {
    if (!std::exchange(_isDown, false)) return;
    _event.isCancelled = cancelled;
    if (cancelled) Enter(nullptr); // as if it had gone elsewhere before: what is pressed does nothing more
    auto pressed = std::exchange(_pressed, nullptr);
    Send(pressed, &PressHandler::OnPointerUp, _event);
    if (!cancelled && pressed && Taker<PressHandler>(_front) == pressed)
        Send(pressed, &PressHandler::OnPointerClick, _event);
    if (_event.dragged) {
        if (!cancelled) Send(Taker<DropHandler>(_front), &DropHandler::OnDrop, _event);
        Send(_event.dragged, &DragHandler::OnEndDrag, _event);
    }
    _event.dragged = _mayBeDragged = nullptr;
    _event.isCancelled = false;
    if (_event.finger != PointerInput::mouse) Enter(nullptr); // a finger that is lifted is over nothing
}

void Pointer::Turn(const WheelInput& wheel) {
    MoveTo(wheel.position);
    _event.scroll = wheel.lines;
    bool taken = false;
    for (auto object = Taker<ScrollHandler>(_front); object && !taken; object = Taker<ScrollHandler>(object->Parent()))
        engine::ForHandlers<ScrollHandler>(
            object, [&](ScrollHandler& handler) { Guard([&] { taken |= handler.OnScroll(_event); }); });
    _event.scroll = {};
}

void Pointer::LookAgain() {
    Enter(Input::ObjectAt(_event.position));
}

void Pointer::Enter(const Ref<SceneObject>& front) {
    if (front == _front && (front || _entered.empty())) return;
    _front = front;
    std::vector<Ref<SceneObject>> entered;
    for (auto object = Taker<HoverHandler>(front); object; object = Taker<HoverHandler>(object->Parent()))
        entered.push_back(object);
    auto left = std::exchange(_entered, entered);
    for (auto& object : left)
        if (std::ranges::find(entered, object) == entered.end()) Send(object, &HoverHandler::OnPointerExit, _event);
    for (auto& object : entered)
        if (std::ranges::find(left, object) == left.end()) Send(object, &HoverHandler::OnPointerEnter, _event);
}
