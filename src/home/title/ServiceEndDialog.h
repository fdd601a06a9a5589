#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

// Says that the game has ended, and where purchases are refunded.
class ServiceEndDialog : public Game::ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _guideText, _buttonTitle, _buttonWebsite, _buttonRefund, _titleButtonElement,
        _guideButtonElement, _guideTextStr)

    // 0: the day has come. 1 and 2: the content host says so, to a player without and with an account. The last one
    // can't be closed.
    void SetWindow(int mode);

    void OnBegin() override;

private:
    Ref<Text> _guideText;
    Ref<Game::PushZoomButton> _buttonTitle, _buttonWebsite, _buttonRefund;
    Ref<SceneObject> _titleButtonElement, _guideButtonElement; // the rows in which they stand
    std::vector<std::string> _guideTextStr;                    // for each mode
};
