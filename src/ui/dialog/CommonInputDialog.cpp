/*
 * Puts texts and limits into one or two input fields and hands what was typed to the callback
 * together with the answer. The buttons of the confirm dialog call the overridden CloseWindow,
 * which adds the first text. The window with two fields wraps its callback in one for a single
 * text and adds the second itself.
 */
#include "ui/dialog/CommonInputDialog.h"
#include "ui/dialog/InputFieldLimiter.h"

namespace Game {
CLASS(CommonInputDialog)
CLASS(CommonInputDialog2)

void CommonInputDialog::SetField(const Ref<InputField>& field, const OptionalText& defaultInput,
    const OptionalText& placeHolder, int characterLimit) {
    if (defaultInput) field->text = *defaultInput;
    if (placeHolder && field->placeholder) field->placeholder->text = *placeHolder;
    // The limit cuts only when an edit ends, so a default of 10 letters with a limit of 8 stays
    // whole until then.
    InputFieldLimiter::AddInputFieldLimitter(field, characterLimit);
}

void CommonInputDialog::SetInputDialog(const OptionalText& title, const OptionalText& caption,
    const OptionalText& defaultInput, const OptionalText& placeHolder, int characterLimit) {
    SetConfirmDialog(title, caption);
    SetField(_inputField, defaultInput, placeHolder, characterLimit);
}

void CommonInputDialog::SetInputFieldLimitter(int characterLimit) {
    // Each field has one limiter, so a new limit replaces the old one, and a value below 1 lifts
    // it.
    InputFieldLimiter::AddInputFieldLimitter(_inputField, characterLimit);
}

void CommonInputDialog::OpenWindow(Vector2 targetPos, Action<bool, std::string> closedCallback) {
    _closedCallback = std::move(closedCallback);
    CommonConfirmDialog::OpenWindow(targetPos);
}

void CommonInputDialog::CloseWindow(bool yes) {
    // This window is destroyed after each close. The text is read once it has shrunk, just before
    // that, so the field is still there.
    _destroy = true;
    ZoomOut({this, [this, yes] { _closedCallback(yes, _inputField->text); }});
}

void CommonInputDialog2::SetInputDialog(const OptionalText& title, const OptionalText& caption,
    const OptionalText& defaultInput, const OptionalText& placeHolder, int characterLimit,
    const OptionalText& defaultInput2, const OptionalText& placeHolder2, int characterLimit2) {
    CommonInputDialog::SetInputDialog(title, caption, defaultInput, placeHolder, characterLimit);
    SetField(_inputField2, defaultInput2, placeHolder2, characterLimit2);
}

void CommonInputDialog2::SetInputFieldLimitter2(int characterLimit) {
    InputFieldLimiter::AddInputFieldLimitter(_inputField2, characterLimit);
}

void CommonInputDialog2::OpenWindow(Vector2 targetPos, Action<bool, std::string, std::string> closedCallback) {
    // The wrapper keeps its own copy of the callback, as this function has returned long before
    // the answer comes.
    CommonInputDialog::OpenWindow(targetPos,
        {this, [this, closedCallback](bool yes, std::string text) { closedCallback(yes, text, _inputField2->text); }});
}

} // namespace Game
