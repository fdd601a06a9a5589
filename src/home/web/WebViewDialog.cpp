/*
 * Shows a web page in a window with a title.
 */
#include "home/web/WebViewDialog.h"
#include "engine/input/Input.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(WebViewDialog)

void WebViewDialog::SetParam(const std::string& strTitle, const std::string& strURL) {
    _titleText->text = strTitle;
    this->strURL = strURL;
}

void WebViewDialog::OnBegin() {
    _buttonClose->onClickAction = [this] {
        SoundUISE::PlaySe(SEID::CANCEL);
        CloseWindow(false);
    };
    if (_buttonBack)
        _buttonBack->onClickAction = [this] {
            SoundUISE::PlaySe(SEID::CANCEL);
            webViewer->GoBack();
        };
    ZoomDialog::OnBegin();
}

// Takes the address only once, so SetParam has to come before the opening.
void WebViewDialog::OnOpening() {
    webViewer = Tavo::WebViewer::CreateComponent(baseWindow, strURL);
}

// The back button is optional and shows only while there is a page to return to; otherwise the
// back key closes the window.
void WebViewDialog::OnFrame() {
    const bool canGoBack = _buttonBack && webViewer && webViewer->CanGoBack();
    if (_buttonBack) _buttonBack->Object()->SetActive(canGoBack);
    if (Input::IsBackKeyPressed()) (canGoBack ? _buttonBack : _buttonClose)->onClickAction();
}

} // namespace Game
