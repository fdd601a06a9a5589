/*
 * Shows a transfer code in two parts, each with a button that copies it.
 */
#include "home/top/PasscodeViewDialog.h"
#include "engine/input/Clipboard.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(PasscodeViewDialog)

void PasscodeViewDialog::OnBegin() {
    const auto copy = [this](const Ref<PushZoomButton>& button, const Ref<Text>& part) {
        // Takes the reference by value, since the parameters end with this call, and reads the
        // text at the tap.
        button->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [part] { Clipboard::SetText(part->text); }});
    };
    copy(_buttonCopy, _captionText);
    copy(_buttonCopy2, _captionText2);
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    ZoomDialog::OnBegin();
}

void PasscodeViewDialog::SetPasscodeText(const std::string& caption) {
    constexpr size_t idLength = 8, passwordLength = 7;
    _captionText->text = caption.substr(0, idLength);
    // Without the test, substr would throw for fewer than 8 letters.
    _captionText2->text = caption.size() > idLength ? caption.substr(idLength, passwordLength) : "";
}

} // namespace Game
