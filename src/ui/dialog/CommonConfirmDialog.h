#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

#include <optional>

namespace Game {

// The notice with a title, a text and one or two answers:
//
//     auto dialog = MessageDialog::MakeDialog2(canvas);
//     dialog->SetConfirmDialog("契約者の売却", "売却しますか？");
//     dialog->OpenWindow({0, 0}, {this, [this](bool yes) { if (yes) Sell(); }});
class CommonConfirmDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _titleText, _captionText, _scrollText, _buttonYes, _buttonYesTMP, _buttonNo, _buttonNoTMP,
        enableDefaultButtonSE, decideButtonSEID, cancelButtonSEID)

    // None leaves a text as it is.
    void SetConfirmDialog(const std::optional<std::string>& title, const std::optional<std::string>& caption);
    void SetScrollText(const std::string& scrollCaption);
    void SetYesButtonEnable(bool enable); // shown or not
    void SetNoButtonEnable(bool enable);
    void SetYesButtonText(const std::string& text);
    void SetNoButtonText(const std::string& text);
    void SetAnswers(const std::string& yes, const std::string& no = ""); // without a no there is one button
    void SetClose();                                                     // one button that closes, and decides nothing

    bool enableDefaultButtonSE = true;
    std::string decideButtonSEID = SEID::DECIDE, cancelButtonSEID = SEID::CANCEL;

    void OnBegin() override;

protected:
    Ref<Text> _titleText, _captionText;
    Ref<Text> _scrollText; // a long caption; most windows have none
    Ref<PushZoomButton> _buttonYes, _buttonNo;
    Ref<Text> _buttonYesTMP, _buttonNoTMP;
};

} // namespace Game
