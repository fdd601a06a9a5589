/*
 * Runs a window around a WebViewer. OpenOver makes it from its layout, sets title and address, and
 * then opens it; OnOpening creates the viewer from that address. From then on OnFrame matches the
 * back button to the viewer's history and handles the back key.
 */
#include "ui/web/WebViewDialog.h"
#include "engine/input/Input.h"
#include "framework/util/Util.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(WebViewDialog)

void WebViewDialog::OpenOver(const Ref<SceneObject>& canvas, const std::string& strTitle, const std::string& strURL) {
    const auto dialog = Kesh::Util::ResourceInstantiate<WebViewDialog>("UI/Dialog/WebViewDialog");
    Kesh::Util::AddChildIdentity(canvas, dialog->Object());
    dialog->SetParam(strTitle, strURL);
    dialog->OpenWindow(canvas->ToWorld(canvas->Rectangle().Center()), nullptr);
}

// The address is only stored, so it has to be set before OnOpening reads it.
void WebViewDialog::SetParam(const std::string& strTitle, const std::string& strURL) {
    _titleText->text = strTitle;
    this->strURL = strURL;
}

void WebViewDialog::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    if (_buttonBack)
        _buttonBack->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { webViewer->GoBack(); }});
    ZoomDialog::OnBegin();
}

void WebViewDialog::OnOpening() {
    // A viewer that is already there is kept, along with its page.
    if (!webViewer) webViewer = Tavo::WebViewer::CreateComponent(baseWindow, strURL);
}

void WebViewDialog::OnFrame() {
    const bool canGoBack = _buttonBack && webViewer && webViewer->CanGoBack();
    if (_buttonBack && _buttonBack->Object()->IsActiveSelf() != canGoBack) {
        _buttonBack->Object()->SetActive(canGoBack);
        Input::AwaitGlance(); // the other button moves, and may come to lie below the finger
    }
    // Without a back button canGoBack is false, so the key closes the window. Calling the button's
    // action plays its sound too.
    if (Input::IsBackKeyPressed()) (canGoBack ? _buttonBack : _buttonClose)->onClickAction();
}

} // namespace Game
