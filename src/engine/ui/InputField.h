#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/TextEditor.h"

// A text that the player types. The first press selects all of it, so that typing replaces it; the next one sets the
// caret, and one elsewhere ends the editing.
class InputField : public Selectable, public SelectHandler, public DragHandler {
public:
    FIELDS(Selectable, text, label, placeholder, characterLimit, multiLine, edited)

    std::string text;       // can be read and set at any time
    Ref<Text> label;        // shows it, as it was typed
    Ref<Text> placeholder;  // stands there while it is empty
    int characterLimit = 0; // in UTF-16 units; 0: none
    bool multiLine = false;
    TextEditor::Check check; // of what is typed, not of what code sets

    // The end of the editing, with the new text; a handler may set another one. The button that is pressed next hears
    // of its press only after it.
    MessageCall edited;
    Event<std::string> onEndEdit;

    bool IsEditing() const { return _isEditing; }

    void OnLateFrame() override;
    void OnDisabled() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDeselect(const PointerEvent&) override;
    void OnUpdateSelected(const PointerEvent&) override;

private:
    void Take(const KeyInput& key);
    void Begin();
    void End();
    void Follow(); // what code has changed
    void Show();
    void CutAtEdges();
    Vector2 ScrollToCaret() const;
    void TellPlaceOfCaret() const; // to the input method, which shows its candidates beside it
    size_t OffsetAt(Vector2 screenPoint);
    Rect Caret() const; // in the label's layout

    TextEditor _editor;
    bool _isEditing = false, _isCut = false;
    double _touched = 0; // when the caret moved last: it blinks from then on
};
