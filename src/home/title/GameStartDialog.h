#pragma once
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

class Canvas;
class Template;

// Meets a player who has no account yet. It answers what was pressed.
class GameStartDialog : public Game::ZoomDialog<int> {
public:
    FIELDS(ZoomWindow, _button_Commercial, _button_Start, _button_Close, _webViewDialogPrefab)

    enum Choice : int { TermsOfService, Start, Close }; // the first one leaves the dialog open

    Ref<Canvas> _dialogCanvas; // for web pages

    void OnBegin() override;

private:
    void OpenWebViewDialog(const std::string& strTitle, const std::string& strURL);

    Ref<Game::PushZoomButton> _button_Commercial, _button_Start, _button_Close;
    Shared<Template> _webViewDialogPrefab;
};
