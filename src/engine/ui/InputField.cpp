#include "engine/ui/InputField.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Mask.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

CLASS(InputField)

void InputField::OnSelect(const PointerEvent&) {
    if (!IsInteractable()) return;
    _isEditing = true;
    _editor.SetText(text);
    _touched = Clock::RealSeconds();
}

void InputField::OnDeselect(const PointerEvent&) {
    End();
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    End();
}

void InputField::End() {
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
    if (_editor.Text() != text) _editor.SetText(text);
}

void InputField::OnUpdateSelected(const PointerEvent&) {
    if (!_isEditing) return;
    for (const RawInput& input : Input::Events()) {
        Follow();
        if (auto* typed = std::get_if<TextInput>(&input)) _editor.Type(typed->text);
        if (auto* composing = std::get_if<ComposingInput>(&input)) _editor.Compose(*composing);
        if (auto* key = std::get_if<KeyInput>(&input); key && key->down) Take(*key);
        if (!std::holds_alternative<PointerInput>(input)) _touched = Clock::RealSeconds();
        text = _editor.Text();
        if (!_isEditing) return;
    }
}

void InputField::Take(const KeyInput& key) {
    if (_editor.Press(key)) return;
    if (key.name == "Return" || key.name == "Keypad Enter") {
        text = _editor.Text();
        Input::Select(nullptr);
        return;
    }
    if (!label) return;
    Show();
    const TextLayout& layout = label->Layout();
    const Rect caret = layout.PlacesOf(_editor.Caret(), _editor.Caret()).front();
    if (key.name == "Home") _editor.MoveTo(layout.OffsetAt({-1e6f, caret.y}), key.shift);
    if (key.name == "End") _editor.MoveTo(layout.OffsetAt({1e6f, caret.y}), key.shift);
    if (key.name == "Up") _editor.MoveTo(layout.OffsetAt({caret.x, caret.y - 1}), key.shift);
    if (key.name == "Down") _editor.MoveTo(layout.OffsetAt({caret.x, caret.y + caret.height + 1}), key.shift);
}

void InputField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (_isEditing) _editor.MoveTo(OffsetAt(event.position));
    _touched = Clock::RealSeconds();
}

void InputField::OnDrag(const PointerEvent& event) {
    if (_isEditing) _editor.MoveTo(OffsetAt(event.position), true);
}

size_t InputField::OffsetAt(Vector2 screenPoint) {
    auto canvas = Canvas::Above(*Object());
    if (!label || !canvas) return text.size();
    Show();
    const SceneObject& object = *label->Object();
    const Vector2 place = object.ToLocal(canvas->Object()->ToWorld(canvas->ToLocal(screenPoint)));
    const Rect box = object.Rectangle();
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
    EditMarks marks;
    if (_isEditing) {
        marks = {_editor.SelectionBegin(), _editor.SelectionEnd(), _editor.Caret(),
            _editor.Caret() + _editor.ComposingLength(), {}, label->marks->scroll};
        ScrollToCaret(marks);
        if (std::fmod(Clock::RealSeconds() - _touched, 1) < 0.5) marks.caret = _editor.ShownCaret();
    }
    label->marks = marks;
}

// Keeps the caret in sight when the text is longer than its place, and leaves no gap at its ends.
static float Scrolled(float scroll, float begin, float end, float room, float caretBegin, float caretEnd) {
    if (end - begin <= room) return 0;
    scroll = std::clamp(scroll, room - end, -begin);
    return std::clamp(scroll, -caretBegin, std::max(room - caretEnd, -caretBegin));
}

void InputField::ScrollToCaret(EditMarks& marks) {
    const TextLayout& layout = label->Layout();
    const auto& lines = layout.Lines();
    const Vector2 room = label->Object()->Size();
    const Rect caret = layout.PlacesOf(_editor.ShownCaret(), _editor.ShownCaret()).front();
    const float caretEnd = caret.x + Text::caretWidth;
    float left = caret.x, right = caretEnd;
    for (const auto& line : lines) {
        left = std::min(left, line.left);
        right = std::max(right, line.left + line.width);
    }
    marks.scroll.x = multiLine ? 0 : Scrolled(marks.scroll.x, left, right, room.x, caret.x, caretEnd);
    marks.scroll.y = lines.size() == 1
                         ? 0
                         : Scrolled(marks.scroll.y, lines.front().top, lines.back().top + lines.back().Height(), room.y,
                               caret.y, caret.y + caret.height);
    label->Object()->GetOrAdd<Mask>()->SetEnabled(marks.scroll != Vector2());

    const Rect box = label->Object()->Rectangle();
    if (auto canvas = Canvas::Above(*Object())) {
        auto onScreen = [&](Vector2 place) {
            return canvas->ToScreen(canvas->Object()->ToLocal(label->Object()->ToWorld(place)));
        };
        const Vector2 upper =
            Vector2{box.x + caret.x, box.Max().y - caret.y} + Vector2{marks.scroll.x, -marks.scroll.y};
        const Vector2 from = onScreen({upper.x, upper.y - caret.height}),
                      to = onScreen({upper.x + Text::caretWidth, upper.y});
        TextEditing::place = Rect{from.x, from.y, to.x - from.x, to.y - from.y};
    }
}
