/*
 * Keeps a value from 0 to 1 and shows it through the anchors of fill and knob, as shares of the
 * track. A press notes where the knob was grabbed and then acts as a drag. Pointer and code both
 * go through SetValue, which stores and shows the value before it tells listeners.
 */
#include "engine/ui/Slider.h"
#include "engine/input/Input.h"

#include <algorithm>

CLASS(Slider)

void Slider::OnCreated() {
    Selectable::OnCreated();
    Show();
}

void Slider::SetValue(float value) {
    value = value > 0 ? std::min(value, 1.f) : 0; // also for what is no number
    if (_value == value) return;
    _value = value;
    Show();
    changed.Send(value);
    onChange(value);
}

void Slider::SetKnobLength(float length) {
    if (_knobLength == length) return;
    _knobLength = length;
    Show();
}

void Slider::Show() {
    auto span = [&](SceneObject& object, float from, float to) {
        Vector2 min = object.AnchorMin(), max = object.AnchorMax();
        (isUpright ? min.y : min.x) = from;
        (isUpright ? max.y : max.x) = to;
        object.SetAnchors(min, max);
    };
    // Only the uncovered part is left to move in: value 0.5 with length 0.2 spans 0.4 to 0.6.
    float begin = _value * (1 - _knobLength);
    if (fill) span(*fill, 0, _value);
    if (knob) span(*knob, begin, begin + _knobLength);
}

// 0 to 1 along the track, and beyond.
float Slider::PlaceOnTrack(const PointerEvent& event) const {
    auto track = knob ? knob->Parent() : Object();
    Rect around = track->Rectangle();
    Vector2 place = Input::PointOn(*track, event.position) - around.Min();
    return isUpright ? place.y / around.height : place.x / around.width;
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (!IsInteractable()) return;
    // A press on the knob takes hold of it where it is. A press beside it brings its middle to the pointer.
    float place = PlaceOnTrack(event), begin = _value * (1 - _knobLength);
    _grabbedAt = place - begin;
    bool isOnKnob = knob && knob->Rectangle().Contains(Input::PointOn(*knob, event.position));
    if (!isOnKnob) _grabbedAt = _knobLength / 2;
    OnDrag(event);
}

void Slider::OnDrag(const PointerEvent& event) {
    // Reverses the sum in Show: place 0.5, grabbed at 0.1, gives 0.4 / 0.8 = 0.5. A knob of length
    // 1 has no way to go, and would divide by zero.
    if (IsInteractable() && _knobLength < 1) SetValue((PlaceOnTrack(event) - _grabbedAt) / (1 - _knobLength));
}
