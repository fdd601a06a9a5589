/*
 * Queues what the window reports and plays it to the objects once a frame. Frame adds new input to
 * the queue, takes from it what belongs to this frame and hands that on: pointer and wheel events
 * go through a Pointer to the objects below it, keys to the selected object. Text and the like is
 * only kept for Events(). All of this shares one state, so the questions about touches, presses
 * and the selection answer from what the last Frame and its handlers left there.
 */
#include "engine/input/Input.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/input/Pointer.h"
#include "engine/input/Send.h"

#include <algorithm>
#include <deque>

using engine::Send;

namespace {
struct State {
    // What one frame leaves here comes before the input of the next, so the order is kept.
    std::deque<RawInput> waiting;
    std::vector<RawInput> events; // of this frame
    std::vector<Pointer> pointers;
    std::vector<Touch> touches;
    Vector2 lastPosition;
    bool hasTouch = false, isMultiTouch = false, isBackKeyPressed = false, looksAgain = false;
    Ref<SceneObject> selected;
};
State state;

bool IsFinger(const PointerInput& input) {
    return input.finger != PointerInput::mouse;
}

// A finger is known from its press to its release, the mouse from its first event on. None for a finger that doesn't
// count.
Pointer* PointerFor(const PointerInput& input) {
    bool presses = input.phase == PointerInput::Phase::down;
    // Without multi-touch a press counts only while nothing else is down. A finger turned away
    // here gets no Pointer, so its later moves and its release find none below and are dropped
    // too.
    if (presses && !state.isMultiTouch && Input::IsPointerDown()) return nullptr;
    auto known = std::ranges::find(state.pointers, input.finger, &Pointer::Finger);
    if (known != state.pointers.end()) return &*known;
    if (!presses && IsFinger(input)) return nullptr;
    return &state.pointers.emplace_back(input.finger);
}

void NoteTouch(const PointerInput& input) {
    // In the order of PointerInput::Phase, which is the index below.
    constexpr Touch::Phase phases[] = {
        Touch::Phase::began, Touch::Phase::held, Touch::Phase::ended, Touch::Phase::cancelled};
    auto touch = std::ranges::find(state.touches, input.finger, &Touch::finger);
    if (touch == state.touches.end()) touch = state.touches.insert(touch, {.finger = input.finger});
    touch->position = input.position;
    // A move leaves the phase alone: a finger that is pressed and moves within one frame still
    // shows as began.
    if (input.phase != PointerInput::Phase::move) touch->phase = phases[int(input.phase)];
}

void TakePointer(const PointerInput& input) {
    Pointer* pointer = PointerFor(input);
    if (!pointer) return;
    state.lastPosition = input.position;
    state.hasTouch = IsFinger(input);
    if (IsFinger(input)) NoteTouch(input);
    pointer->Take(input);
    // The Pointer of a lifted finger goes only after Take, which still sends the up, the click and
    // the drop from it. The mouse keeps its own, since it hovers without a press.
    if (IsFinger(input) && !pointer->IsDown())
        state.pointers.erase(state.pointers.begin() + (pointer - state.pointers.data()));
}

void TakeKey(const KeyInput& key) {
    if (!key.down) return;
    static const std::pair<std::string_view, Vector2> arrows[] = {
        {"Left", {-1, 0}}, {"Right", {1, 0}}, {"Up", {0, 1}}, {"Down", {0, -1}}};
    for (auto& [name, way] : arrows)
        if (key.name == name) {
            PointerEvent event;
            event.scroll = way;
            Send(state.selected, &SelectHandler::OnMove, event);
        }
    // The arrows are sent before this, so a held arrow key moves on with each repeat, while Escape
    // and Return count once for each press.
    if (key.repeated) return;
    if (key.name == "Escape") {
        if (TextEditing::place)
            Input::Select(nullptr); // first it ends the typing
        else
            state.isBackKeyPressed = true;
        Send(state.selected, &SelectHandler::OnCancel, {});
    }
    if (key.name == "Return") Send(state.selected, &SelectHandler::OnSubmit, {});
}

// Another window has come to the front. When it gets the release, too, nobody tells of it here.
void LetGoOfMouse() {
    const auto mouse = std::ranges::find(state.pointers, PointerInput::mouse, &Pointer::Finger);
    if (mouse != state.pointers.end())
        mouse->Take({.phase = PointerInput::Phase::cancelled, .position = mouse->Position()});
}

void Take(const RawInput& input) {
    if (auto* pointer = std::get_if<PointerInput>(&input)) TakePointer(*pointer);
    // A mouse input with the phase move, as made here, is never refused by PointerFor: it finds
    // the mouse or adds it.
    if (auto* wheel = std::get_if<WheelInput>(&input))
        PointerFor({.finger = PointerInput::mouse, .position = wheel->position})->Turn(*wheel);
    if (auto* key = std::get_if<KeyInput>(&input)) TakeKey(*key);
    if (auto* focus = std::get_if<FocusInput>(&input); focus && !focus->focused) LetGoOfMouse();
}

// A mouse may tell of many small moves in one frame; only the last one counts.
bool IsPassedOver(const PointerInput& move, const RawInput& next) {
    auto* later = std::get_if<PointerInput>(&next);
    return move.phase == PointerInput::Phase::move && later && later->phase == move.phase &&
           later->finger == move.finger;
}

// Moves what belongs to this frame from the waiting events.
void TakeFromWaiting() {
    std::vector<int> pressed; // in this frame
    while (!state.waiting.empty()) {
        auto* pointer = std::get_if<PointerInput>(&state.waiting.front());
        if (pointer && pointer->phase == PointerInput::Phase::down) pressed.push_back(pointer->finger);
        // The release of a pointer that was pressed in this same frame stays in the queue, with
        // everything behind it. Of down, up, key this frame gets the down, the next one the up and
        // the key: by then the list of presses is empty again.
        if (pointer && pointer->phase >= PointerInput::Phase::up &&
            std::ranges::find(pressed, pointer->finger) != pressed.end())
            return;
        // A move is dropped only when the very next input is a move of the same pointer. Of move,
        // move, down the second move and the press remain, so the press still happens at the right
        // place.
        if (!pointer || state.waiting.size() == 1 || !IsPassedOver(*pointer, state.waiting[1]))
            state.events.push_back(std::move(state.waiting.front()));
        state.waiting.pop_front();
    }
}
} // namespace

void Input::Frame(std::vector<RawInput> fromWindow) {
    std::ranges::move(fromWindow, std::back_inserter(state.waiting));
    state.events.clear();
    state.isBackKeyPressed = false;
    // Ended touches have been shown for one frame and go now, before new events can use their
    // finger numbers again.
    std::erase_if(state.touches, [](auto& touch) { return touch.phase >= Touch::Phase::ended; });
    for (auto& touch : state.touches) touch.phase = Touch::Phase::held;

    TakeFromWaiting();
    Send(state.selected, &SelectHandler::OnUpdateSelected, {});
    // This comes before the events, so that a press in this frame meets what lies there now.
    if (std::exchange(state.looksAgain, false)) {
        for (auto& pointer : state.pointers) pointer.LookAgain();
        Pointer::LookAtLastPress();
    }
    for (size_t i = 0; i < state.events.size(); ++i) Take(state.events[i]);
}

const std::vector<RawInput>& Input::Events() {
    return state.events;
}
bool Input::IsBackKeyPressed() {
    return state.isBackKeyPressed;
}
bool Input::HasTouch() {
    return state.hasTouch;
}
Vector2 Input::PointerPosition() {
    return state.lastPosition;
}
bool Input::IsPointerDown() {
    return std::ranges::any_of(state.pointers, &Pointer::IsDown);
}
bool Input::IsPressed(const SceneObject& area) {
    return std::ranges::any_of(state.pointers, [&](auto& pointer) { return pointer.Presses(area); });
}
const std::vector<Touch>& Input::Touches() {
    return state.touches;
}
bool Input::IsMultiTouch() {
    return state.isMultiTouch;
}
void Input::SetMultiTouch(bool on) {
    state.isMultiTouch = on;
}

Ref<SceneObject> Input::Selected() {
    return state.selected;
}

void Input::Select(Ref<SceneObject> object) {
    if (object == state.selected) return;
    // The selection has already changed when the old object hears of it: a handler of OnDeselect
    // that asks Selected() gets the new one.
    Send(std::exchange(state.selected, object), &SelectHandler::OnDeselect, {});
    Send(object, &SelectHandler::OnSelect, {});
}

Ref<SceneObject> Input::ObjectAt(Vector2 position) {
    auto graphic = Drawing::GraphicAt(position);
    return graphic ? graphic->Object() : nullptr;
}

Vector2 Input::PointOn(const SceneObject& object, Vector2 position) {
    auto canvas = Canvas::Above(object);
    if (!canvas) throw FatalError(object.Path() + " stands on no canvas");
    // From window pixels to the canvas, from there to the world, then down into the object.
    return object.ToLocal(canvas->Object()->ToWorld(canvas->ToLocal(position)));
}

void Input::LookAgain() {
    state.looksAgain = true;
}

void Input::AwaitGlance() {
    Pointer::AwaitGlance();
}

void Input::Reset() {
    // The queue, the pointers, the selection and the multi-touch setting go at once, and no
    // handler hears an up or a deselect.
    state = {};
}
