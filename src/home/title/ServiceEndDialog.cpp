/*
 * Shows the text for one of the modes and one of two rows of buttons. Just the title button closes
 * the window; the website and the mail for refunds leave it open.
 */
#include "home/title/ServiceEndDialog.h"
#include "engine/app/Device.h"
#include "framework/util/UtilEx.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"
#include "ui/web/UrlConst.h"

using namespace Game;

CLASS(ServiceEndDialog)

void ServiceEndDialog::OnBegin() {
    _buttonTitle->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(false); }});
    _buttonWebsite->onClickAction =
        SoundUISE::With(SEID::DECIDE, [] { Device::OpenAddress(UrlConst::URL_OfficialSite() + "refundment.html"); });
    _buttonRefund->onClickAction =
        SoundUISE::With(SEID::DECIDE, [] { Kesh::UtilEx::OpenRefundMailer(UserSaveData::Get().userUniqueName); });
    ZoomDialog::OnBegin();
}

// mode is the index of the text, and at() throws if there is none for it. Mode 2 hides the row
// with the title button.
void ServiceEndDialog::SetWindow(int mode) {
    _guideText->text = _guideTextStr.at(size_t(mode));
    _titleButtonElement->SetActive(mode != 2);
    _guideButtonElement->SetActive(mode == 2);
}
