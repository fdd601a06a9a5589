/*
 * Puts two legal pages behind two tabs of one web window.
 */
#include "home/web/WebViewMultipleDialog.h"
#include "home/web/UrlConst.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(WebViewMultipleDialog)

void WebViewMultipleDialog::OnBegin() {
    // Set here because the viewer is created from it at opening.
    strURL = UrlConst::URL_TransactionLaw();
    _button1->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { ShowPage(UrlConst::URL_TransactionLaw(), _button1); }});
    _button2->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { ShowPage(UrlConst::URL_FundSettlementLaw(), _button2); }});
    _button1->Enable(false);
    WebViewDialog::OnBegin();
}

void WebViewMultipleDialog::ShowPage(const std::string& url, const Ref<PushZoomButton>& tab) {
    // The tab of the page on show is disabled, the other enabled.
    for (auto& button : {_button1, _button2}) button->Enable(button != tab);
    strURL = url;
    webViewer->SetURL(url);
}

} // namespace Game
