#pragma once
#include "ui/button/PushZoomButton.h"

namespace Game {

// On or off, with a frame for each; a click changes it.
class ToggleFrameButton : public PushZoomButton {
public:
    FIELDS(PushZoomButton, _frameActiveSprite, _frameInactiveSprite, _toggle)

    bool toggle() const { return _toggle; }
    void toggle(bool on);
    void ChangeFrame(bool tgl);
    void OnClickChangeToggle();

    void OnBegin() override; // an action that is set before it also hears of the click, first

private:
    Shared<Sprite> _frameActiveSprite, _frameInactiveSprite;
    bool _toggle = false;
};

} // namespace Game
