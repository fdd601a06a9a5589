/*
 * Flips a stored state on each click, shows the frame that fits it and plays the sound of the new
 * state. An action set before OnBegin is wrapped, so it runs first and still reads the old state.
 */
#include "ui/button/ToggleFrameButton.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(ToggleFrameButton)

void ToggleFrameButton::OnBegin() {
    PushZoomButton::OnBegin();
    onClickAction = Action(this, [this, first = onClickAction] {
        first();
        OnClickChangeToggle();
    });
    ChangeFrame(_toggle);
}

void ToggleFrameButton::toggle(bool on) {
    _toggle = on;
    ChangeFrame(on);
}

void ToggleFrameButton::ChangeFrame(bool tgl) {
    _frameImage->sprite = tgl ? _frameActiveSprite : _frameInactiveSprite;
}

void ToggleFrameButton::OnClickChangeToggle() {
    toggle(!_toggle);
    SoundUISE::PlaySe(_toggle ? SEID::CHOICE : SEID::CANCEL);
}

} // namespace Game
