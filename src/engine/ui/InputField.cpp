/*
 * Lets the player edit a text through a TextEditor and shows the result in a label. While the
 * field is selected, each input event goes to the editor and its text comes back into the field,
 * which code may also change; Follow carries such changes to the editor. Late in the frame Show
 * passes text, selection, caret and scroll to the label. Losing the selection or being disabled
 * ends the editing and tells the listeners.
 */
#include "engine/ui/InputField.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Mask.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

CLASS(InputField)

void InputField::Begin() {
    if (_isEditing || !IsInteractable()) return;
    _isEditing = true;
    _editor.SetText(text);
    _editor.SelectAll();
}

void InputField::OnDeselect(const PointerEvent&) {
    End();
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    End();
}

void InputField::End() {
    // Deselecting and disabling both lead here; the exchange lets just the first through, so the
    // end is told once, even if a handler causes another call.
    if (!std::exchange(_isEditing, false)) return;
    TextEditing::place.reset();
    Follow();
    edited.Send(text);
    onEndEdit(text);
}

void InputField::Follow() {
    _editor.limit = characterLimit;
    _editor.isMultiLine = multiLine;
    _editor.check = check;
    // The field's text wins over the editor's. Whoever changes the editor's text has to copy it
    // back before the next call, or the change is lost.
    if (_editor.Text() != text) _editor.SetText(text);
}

void InputField::OnUpdateSelected(const PointerEvent&) {
    if (!_isEditing) return;
    for (const RawInput& input : Input::Events()) {
        Follow();
        if (auto* typed = std::get_if<TextInput>(&input)) _editor.Type(typed->text);
        if (auto* composing = std::get_if<ComposingInput>(&input)) _editor.Compose(*composing);
        if (auto* key = std::get_if<KeyInput>(&input); key && key->down) Take(*key);
        // A press is left out here because OnPointerDown restarts the blinking itself.
        if (!std::holds_alternative<PointerInput>(input)) _touched = Clock::RealSeconds();
        if (!_isEditing) return; // what its end has made of the text stays
        text = _editor.Text();
    }
}

void InputField::Take(const KeyInput& key) {
    // The editor has the first say; what it doesn't take is the end of the editing or a move that
    // needs the label's lines.
    if (_editor.Press(key)) return;
    if (key.name == "Return") {
        // End sends the field's text, so it has to be current before the selection goes.
        text = _editor.Text();
        Input::Select(nullptr);
        return;
    }
    if (!label) return;
    // Earlier events of this frame may have changed the text, so the label gets it before its
    // layout is asked for places.
    Show();
    const TextLayout& layout = label->Layout();
    const Rect caret = Caret();
    // A point far outside the line, at the caret's height, finds the line's first or last offset.
    if (key.name == "Home") _editor.MoveTo(layout.OffsetAt({-1e6f, caret.y}), key.shift);
    if (key.name == "End") _editor.MoveTo(layout.OffsetAt({1e6f, caret.y}), key.shift);
    // One unit above the caret's top lies in the line before, one below its bottom in the line
    // after.
    if (key.name == "Up") _editor.MoveTo(layout.OffsetAt({caret.x, caret.y - 1}), key.shift);
    if (key.name == "Down") _editor.MoveTo(layout.OffsetAt({caret.x, caret.y + caret.height + 1}), key.shift);
}

void InputField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (_isEditing)
        _editor.MoveTo(OffsetAt(event.position));
    else
        Begin();
    _touched = Clock::RealSeconds();
}

void InputField::OnBeginDrag(const PointerEvent& event) {
    // The selection starts where the press was, not where the pointer had got to when the drag
    // began; OnDrag then moves its other end.
    if (_isEditing) _editor.MoveTo(OffsetAt(event.pressPosition));
}

void InputField::OnDrag(const PointerEvent& event) {
    if (_isEditing) _editor.MoveTo(OffsetAt(event.position), true);
}

size_t InputField::OffsetAt(Vector2 screenPoint) {
    if (!label) return text.size();
    Show();
    const Vector2 place = Input::PointOn(*label->Object(), screenPoint);
    const Rect box = label->Object()->Rectangle();
    // The layout counts downwards from the upper left and knows no scroll. In a box with left edge
    // -100 and top 20, the point (-70, 5) at scroll (-50, 0) becomes (30, 15) and then (80, 15).
    return label->Layout().OffsetAt(Vector2{place.x - box.x, box.Max().y - place.y} - label->marks->scroll);
}

void InputField::OnLateFrame() {
    Show();
}

void InputField::Show() {
    if (_isEditing) Follow();
    const std::string shown = _isEditing ? _editor.ShownText() : text;
    if (placeholder) placeholder->SetEnabled(shown.empty());
    if (!label) return;
    label->richText = false;
    label->wrap = multiLine;
    label->text = shown;
    // Measures the layout, so it comes after the new text is set.
    CutAtEdges();
    if (!_isEditing) {
        label->marks = EditMarks();
        return;
    }
    const size_t caret = _editor.Caret();
    EditMarks marks{.selectionBegin = _editor.SelectionBegin(),
        .selectionEnd = _editor.SelectionEnd(),
        .composingBegin = caret,
        .composingEnd = caret + _editor.ComposingLength(),
        .scroll = ScrollToCaret()};
    // Shown in the first half of each second since the last touch: at 1.3 s yes, at 1.7 s no.
    if (std::fmod(Clock::RealSeconds() - _touched, 1) < 0.5) marks.caret = _editor.ShownCaret();
    label->marks = marks;
    TellPlaceOfCaret();
}

void InputField::CutAtEdges() {
    const Rect all = label->Layout().Bounds();
    const Vector2 room = label->Object()->Size();
    const bool isTooLong = multiLine ? all.height > room.y : all.width > room.x;
    // The mask is touched just when this changes, and is first added when a text gets too long.
    if (isTooLong == _isCut) return;
    _isCut = isTooLong;
    label->Object()->GetOrAdd<Mask>()->SetEnabled(isTooLong);
}

// Keeps the caret in sight when the text is longer than its place, and leaves no gap at its ends.
static float Scrolled(float scroll, float begin, float end, float room, float caretBegin, float caretEnd) {
    if (end - begin <= room) return 0;
    // Scroll is added to places in the layout, so moving on makes it negative. For a text from 0
    // to 300 in a room of 100 it lies between -200 and 0; a caret from 250 to 252 then turns 0
    // into -152, which puts it at the far edge.
    scroll = std::clamp(scroll, room - end, -begin);
    // A caret larger than the room would put the upper bound below the lower one; its beginning
    // takes precedence then.
    return std::clamp(scroll, -caretBegin, std::max(room - caretEnd, -caretBegin));
}

Vector2 InputField::ScrollToCaret() const {
    const Vector2 before = label->marks->scroll, room = label->Object()->Size();
    const Rect all = label->Layout().Bounds(), caret = Caret();
    if (multiLine) return {0, Scrolled(before.y, all.y, all.y + all.height, room.y, caret.y, caret.y + caret.height)};
    // Behind the last letter the caret sticks out of the text, so its width counts as part of it.
    const float caretEnd = caret.x + Text::caretWidth;
    return {Scrolled(before.x, all.x, std::max(all.x + all.width, caretEnd), room.x, caret.x, caretEnd), 0};
}

Rect InputField::Caret() const {
    // Counts on the layout giving a place even for an empty range.
    return label->Layout().PlacesOf(_editor.ShownCaret(), _editor.ShownCaret()).front();
}

void InputField::TellPlaceOfCaret() const {
    // Stays an empty rectangle when there is no canvas above; End takes it away altogether.
    TextEditing::place = Rect();
    const auto canvas = Canvas::Above(*Object());
    if (!canvas) return;
    auto onScreen = [&](float x, float y) {
        const Vector3 world = label->Object()->ToWorld(Vector2{x, y});
        return canvas->ToScreen(canvas->Object()->ToLocal(world));
    };
    const Rect caret = Caret(), box = label->Object()->Rectangle();
    const float x = box.x + caret.x + label->marks->scroll.x, top = box.Max().y - caret.y - label->marks->scroll.y;
    // The object's y goes upwards: the first corner is the lower left, the second the upper right.
    const Vector2 from = onScreen(x, top - caret.height), size = onScreen(x + Text::caretWidth, top) - from;
    TextEditing::place = Rect{from.x, from.y, size.x, size.y};
}
