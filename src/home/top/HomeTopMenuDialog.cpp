#include "home/top/HomeTopMenuDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(HomeTopMenuDialog)

void HomeTopMenuDialog::OnBegin() {
    Bind(_buttonUserInfo, _buttonUserInfoCallback);
    Bind(_buttonSelectCountry, _buttonSelectCountryCallback);
    Bind(_buttonAlbum, _buttonAlbumCallback);
    Bind(_buttonItemList, _buttonItemListCallback);
    Bind(_buttonPassCode, _buttonPassCodeCallback);
    Bind(_buttonConfig, _buttonConfigCallback);
    Bind(_buttonHelp, _buttonHelpCallback);
    Bind(_buttonTermsOfService, _buttonTermsOfServiceCallbackCallback);
    Bind(_buttonOfficialSite, _buttonOfficialSiteCallback);
    Bind(_buttonCredit, _buttonCreditCallback);
    Bind(_buttonInquiry, _buttonInquiryCallback);
    Bind(_buttonTransactionsLaw, _buttonTransactionsLawCallback);
    Bind(_buttonPrivacyPolicy, _buttonPrivacyPolicyCallback);
    Bind(_buttonCopyRight, _buttonCopyRightCallback);
    Bind(_buttonSelectMatchType, _buttonSelectMatchTypeCallback);
    Bind(_buttonAdv, _buttonAdvCallback);
    Bind(_buttonReturnTitle, _buttonReturnTitleCallback);
    _buttonNo->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    ZoomDialog::OnBegin();
}

// The menu closes while the switch to another screen is under way.
void HomeTopMenuDialog::Bind(const Ref<PushZoomButton>& entry, const Action<>& callback) {
    entry->onClickAction = {this, [this, &callback] {
                                callback();
                                SoundUISE::PlaySe(SEID::DECIDE);
                                CloseWindow(false);
                            }};
}

} // namespace Game
