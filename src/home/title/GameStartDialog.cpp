/*
 * Gives a new player the choice to start or to close, and shows the terms of service on request.
 * The two choices close the window with their value as its answer, while the terms open as a page
 * of their own and leave the dialog waiting beneath.
 */
#include "home/title/GameStartDialog.h"
#include "engine/draw/Canvas.h"
#include "framework/util/Util.h"
#include "ui/sound/SoundUISE.h"
#include "ui/web/UrlConst.h"
#include "ui/web/WebViewDialog.h"

using namespace Game;
using Kesh::Util;

CLASS(GameStartDialog)

void GameStartDialog::OnBegin() {
    _button_Commercial->onClickAction = SoundUISE::With(
        SEID::DECIDE, {this, [this] { OpenWebViewDialog("利用規約", UrlConst::URL_TermsOfService()); }});
    _button_Start->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(Start); }});
    _button_Close->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(Close); }});
    ZoomDialog::OnBegin();
}

void GameStartDialog::OpenWebViewDialog(const std::string& strTitle, const std::string& strURL) {
    const auto canvas = _dialogCanvas->Object();
    const auto page = Util::Instantiate<WebViewDialog>(_webViewDialogPrefab);
    // The page hangs on the canvas that was set from outside through _dialogCanvas, so that has to
    // be there before the terms are pressed.
    Util::AddChildIdentity(canvas, page->Object());
    page->SetParam(strTitle, strURL);
    page->OpenWindow(canvas->ToWorld(canvas->Rectangle().Center()), nullptr);
}
