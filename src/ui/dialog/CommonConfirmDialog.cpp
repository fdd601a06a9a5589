/*
 * Fills a question window and turns a tap on either button into a sound and CloseWindow with true
 * or false, which a derived window may override. Labels and buttons that the window lacks are
 * passed over when texts and clicks are set. SetAnswers and SetClose build on the single setters.
 */
#include "ui/dialog/CommonConfirmDialog.h"
#include "engine/ui/LayoutPart.h"
#include "ui/sound/SoundUISE.h"

#include <algorithm>
#include <cmath>

namespace Game {
CLASS(CommonConfirmDialog)

void CommonConfirmDialog::OnBegin() {
    auto answer = [this](const Ref<PushZoomButton>& button, bool yes, const std::string& sound) {
        if (!button) return;
        // The sound is a reference to the member, so an ID that SetAnswers or SetClose changes
        // after this is the one that plays.
        button->onClickAction = Action(this, [this, yes, &sound] {
            if (enableDefaultButtonSE) SoundUISE::PlaySe(sound);
            CloseWindow(yes);
        });
    };
    answer(_buttonYes, true, decideButtonSEID);
    answer(_buttonNo, false, cancelButtonSEID);
    ZoomDialog::OnBegin();
}

static void SetText(const Ref<Text>& label, const std::string& text) {
    if (label) label->text = text;
}

void CommonConfirmDialog::SetConfirmDialog(
    const std::optional<std::string>& title, const std::optional<std::string>& caption) {
    if (title) SetText(_titleText, *title);
    // None keeps the caption and its visibility; an empty one hides it, and a later text shows it
    // again.
    if (!caption || !_captionText) return;
    _captionText->text = *caption;
    _captionText->Object()->SetActive(!caption->empty()); // leaves its room to what else the window has
}

void CommonConfirmDialog::ShowTags() {
    _captionText->richText = false;
}

// A short one leaves no empty room below it.
void CommonConfirmDialog::SetScrollText(const std::string& scrollCaption) {
    constexpr float lowest = 170;
    SetText(_scrollText, scrollCaption);
    LayoutPart::Update();
    // Read after the layout has taken in the new text. The list must be at least 170 high, as
    // std::clamp needs its bounds in order, and it never gets taller here: in a list of 400, a
    // content of 120.3 gives 170, 240.2 gives 241 and 900 gives 400.
    const auto content = _scrollText->Object()->Parent(), list = content->Parent()->Parent();
    list->SetSize({list->Size().x, std::clamp(std::ceil(content->Size().y), lowest, list->Size().y)});
}

void CommonConfirmDialog::SetYesButtonEnable(bool enable) {
    _buttonYes->Object()->SetActive(enable);
}
void CommonConfirmDialog::SetNoButtonEnable(bool enable) {
    _buttonNo->Object()->SetActive(enable);
}
void CommonConfirmDialog::SetYesButtonText(const std::string& text) {
    SetText(_buttonYesTMP, text);
}
void CommonConfirmDialog::SetNoButtonText(const std::string& text) {
    SetText(_buttonNoTMP, text);
}
void CommonConfirmDialog::SetAnswers(const std::string& yes, const std::string& no) {
    SetYesButtonText(yes);
    SetNoButtonText(no);
    SetNoButtonEnable(!no.empty());
    decideButtonSEID = SEID::DECIDE;
}
void CommonConfirmDialog::SetClose() {
    SetAnswers("閉じる");
    // After SetAnswers, which sets the sound of a decision. The button left is still the yes
    // button, so the callback gets true.
    decideButtonSEID = SEID::CANCEL;
}

} // namespace Game
