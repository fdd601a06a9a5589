/*
 * Shows two law pages in one window and switches between them with two buttons. OnBegin chooses
 * the first page and wires the buttons; the base class creates the viewer, and ShowPage then gives
 * it another address.
 */
#include "ui/web/WebViewMultipleDialog.h"
#include "engine/files/Resources.h"
#include "engine/scene/LayoutFile.h"
#include "ui/sound/SoundUISE.h"
#include "ui/web/UrlConst.h"

namespace Game {
CLASS(WebViewMultipleDialog)

void WebViewMultipleDialog::OpenOver(const Ref<SceneObject>& canvas) {
    const auto dialog =
        Resources::Load<Template>("UI/Dialog/WebViewMultipleDialog")->Make<WebViewMultipleDialog>(canvas);
    // The title means "About the Specified Commercial Transactions Act and the Payment Services
    // Act".
    dialog->SetParam("特定商取引法・資金決済法に関して");
    dialog->OpenWindow(canvas->ToWorld(canvas->Rectangle().Center()), nullptr);
}

void WebViewMultipleDialog::OnBegin() {
    // SetParam takes only a title here, so the first address is set in this place, before
    // OnOpening reads it.
    strURL = UrlConst::URL_TransactionLaw();
    _button1->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { ShowPage(UrlConst::URL_TransactionLaw(), _button1); }});
    _button2->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { ShowPage(UrlConst::URL_FundSettlementLaw(), _button2); }});
    // The button of the page on show is disabled, as ShowPage does later.
    _button1->Enable(false);
    WebViewDialog::OnBegin();
}

void WebViewMultipleDialog::ShowPage(const std::string& url, const Ref<PushZoomButton>& tab) {
    for (auto& button : {_button1, _button2}) button->Enable(button != tab);
    strURL = url;
    webViewer->SetURL(url);
}

} // namespace Game
