#include "engine/ui/ScrollView.h"
#include "engine/input/DragThreshold.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

CLASS(ScrollView)

namespace {
constexpr float friction = 2;     // a second
constexpr float slowest = 15;     // units a second; below it stands still
constexpr float fast = 200;       // units a second
constexpr float pull = 14;        // of the ends, a second
constexpr float stretch = 0.55f;  // how far the content follows a finger beyond its end
constexpr float wheelLine = 100;  // units
constexpr float wheelSpeed = 18;  // part of the way that is left, a second
constexpr float speedMemory = 25; // how fast an older speed of the finger is forgotten, a second

// A finger's way beyond the end, as the content shows it, and back.
float Stretched(float way, float view) {
    return way * stretch * view / (way * stretch + view);
}
float Unstretched(float shown, float view) {
    shown = std::min(shown, view * 0.99f);
    return shown * view / (stretch * (view - shown));
}

// Takes what lies beyond the ends through a function of its distance from them.
template <class Change> float BeyondEnds(float offset, float range, Change change) {
    if (offset < 0) return -change(-offset);
    if (offset > range) return range + change(offset - range);
    return offset;
}
} // namespace

float ScrollView::Range() const {
    return std::max(content->Size().y - content->Parent()->Size().y, 0.f);
}

float ScrollView::Offset() const {
    return content->Position().y + content->Rectangle().Max().y - content->Parent()->Rectangle().Max().y;
}

void ScrollView::SetOffset(float offset) {
    float way = offset - Offset();
    if (way == 0) return;
    Vector3 position = content->Position();
    position.y += way;
    content->SetPosition(position);
}

float ScrollView::VerticalPosition() const {
    float range = Range();
    return range > 0 ? std::clamp(1 - Offset() / range, 0.f, 1.f) : 1;
}

void ScrollView::SetVerticalPosition(float position) {
    position = std::clamp(position, 0.f, 1.f);
    _speed = _wheel = 0;
    if (Changes::layout) _sought = position;
    SetOffset((1 - position) * Range());
}

void ScrollView::ShowTops(const SceneObject& part) {
    for (auto& list : part.GetAllBelow<ScrollView>(true)) list->SetVerticalPosition(1);
}

// ---- the player's hand
bool ScrollView::DragsAtOnce() const {
    return std::abs(_speed) > fast;
}

void ScrollView::OnPotentialDrag(const PointerEvent&) {
    _speed = _wheel = 0;
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    _isDragged = true;
    float view = content->Parent()->Size().y;
    _grabbed = BeyondEnds(Offset(), Range(), [&](float shown) { return Unstretched(shown, view); });
    // The list follows from where the threshold was passed: in a long frame, the finger has gone much further by now.
    const Vector2 way = event.position - event.pressPosition;
    const float part = std::min(DragThreshold::Pixels() / std::max(std::hypot(way.x, way.y), 1.f), 1.f);
    _pointer = Input::PointOn(*content->Parent(), event.pressPosition + way * part).y;
    _lastOffset = Offset();
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!_isDragged) return;
    float pointer = Input::PointOn(*content->Parent(), event.position).y, view = content->Parent()->Size().y;
    _grabbed += pointer - std::exchange(_pointer, pointer);
    SetOffset(BeyondEnds(_grabbed, Range(), [&](float way) { return Stretched(way, view); }));
}

void ScrollView::OnEndDrag(const PointerEvent&) {
    if (std::exchange(_isDragged, false) && Offset() != _lastOffset)
        NoteSpeed(); // it moved and was let go in one frame
}

// A frame that held the game up counts in full here: the finger went on all the while.
void ScrollView::NoteSpeed() {
    const float seconds = float(Clock::RealSeconds() - _lastFrame), offset = Offset();
    if (seconds <= 0) return;
    const float speed = (offset - std::exchange(_lastOffset, offset)) / seconds;
    _speed += (speed - _speed) * (1 - std::exp(-speedMemory * seconds));
}

bool ScrollView::OnScroll(const PointerEvent& event) {
    if (!content || Range() == 0) return false;
    _speed = 0;
    _wheel -= event.scroll.y * wheelLine;
    return true;
}

void ScrollView::OnDisabled() {
    LayoutPart::OnDisabled();
    _isDragged = false;
    _speed = _wheel = 0;
}

// ---- what follows from it
void ScrollView::OnFrame() {
    float seconds = Clock::RealFrameSeconds();
    if (!content || _sought || seconds <= 0) return;
    if (bar && bar->IsPressed())
        SetVerticalPosition(bar->Value());
    else if (_isDragged)
        NoteSpeed();
    else
        Roll(seconds);
    _lastFrame = Clock::RealSeconds();
    ShowBar();
}

void ScrollView::Roll(float seconds) {
    float offset = Offset(), range = Range(), end = std::clamp(offset, 0.f, range);
    if (_wheel != 0) {
        float step = std::abs(_wheel) < 1 ? _wheel : _wheel * (1 - std::exp(-wheelSpeed * seconds));
        _wheel -= step;
        offset = std::clamp(offset + step, 0.f, range);
    } else if (offset != end) { // a spring that doesn't swing
        float beyond = offset - end, drive = _speed + pull * beyond, fade = std::exp(-pull * seconds);
        offset = end + (beyond + drive * seconds) * fade;
        _speed = (_speed - pull * drive * seconds) * fade;
        if (std::abs(offset - end) < 0.5f && std::abs(_speed) < slowest) {
            offset = end;
            _speed = 0;
        }
    } else if (_speed != 0) {
        float slower = _speed * std::exp(-friction * seconds);
        offset += (_speed - slower) / friction;
        _speed = std::abs(slower) < slowest ? 0 : slower;
    }
    SetOffset(offset);
}

void ScrollView::OnArranged() {
    if (!content) return;
    if (_sought)
        SetOffset((1 - *std::exchange(_sought, std::nullopt)) * Range());
    else if (!_isDragged && _speed == 0 && _wheel == 0) // the content may have become shorter
        SetOffset(std::clamp(Offset(), 0.f, Range()));
    ShowBar();
}

void ScrollView::ShowBar() {
    if (!bar) return;
    bar->Object()->SetActive(Range() > 0);
    // A finger must find the knob in the longest list too.
    float part = content->Parent()->Size().y / std::max(content->Size().y, 1.f);
    bar->SetKnobLength(std::clamp(part, 0.1f, 1.f));
    if (!bar->IsPressed()) bar->SetValue(VerticalPosition());
}
