#pragma once
#include "engine/ui/InputField.h"
#include "ui/dialog/CommonConfirmDialog.h"

namespace Game {

// Asks for a line of text:
//
//     dialog->SetInputDialog("名前の変更", "新しい名前を入力してください", name, {}, 8);
//     dialog->OpenWindow(point, {this, [this](bool yes, std::string text) { if (yes) Rename(text); }});
class CommonInputDialog : public CommonConfirmDialog {
public:
    FIELDS(CommonConfirmDialog, _inputField)
    using OptionalText = std::optional<std::string>; // none leaves a text as it is

    void SetInputDialog(const OptionalText& title, const OptionalText& caption, const OptionalText& defaultInput,
        const OptionalText& placeHolder, int characterLimit);
    void SetInputFieldLimitter(int characterLimit);

    void OpenWindow(Vector2 targetPos, Action<bool, std::string> closedCallback);
    void CloseWindow(bool yes) override; // the text comes with a no too

protected:
    static void SetField(const Ref<InputField>& field, const OptionalText& defaultInput,
        const OptionalText& placeHolder, int characterLimit);

    Ref<InputField> _inputField;

private:
    using CommonConfirmDialog::OpenWindow; // would not give the text
    Action<bool, std::string> _closedCallback;
};

// For two lines.
class CommonInputDialog2 : public CommonInputDialog {
public:
    FIELDS(CommonInputDialog, _inputField2)

    void SetInputDialog(const OptionalText& title, const OptionalText& caption, const OptionalText& defaultInput,
        const OptionalText& placeHolder, int characterLimit, const OptionalText& defaultInput2,
        const OptionalText& placeHolder2, int characterLimit2);
    void SetInputFieldLimitter2(int characterLimit);

    void OpenWindow(Vector2 targetPos, Action<bool, std::string, std::string> closedCallback);

private:
    Ref<InputField> _inputField2;
};

} // namespace Game
