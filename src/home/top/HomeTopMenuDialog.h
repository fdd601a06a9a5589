#pragma once
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// The menu of the home screen. It knows nothing of where its entries lead: the screen gives it a callback for each.
class HomeTopMenuDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _buttonUserInfo, _buttonSelectCountry, _buttonAlbum, _buttonItemList, _buttonPassCode,
        _buttonConfig, _buttonHelp, _buttonTermsOfService, _buttonOfficialSite, _buttonCredit, _buttonInquiry,
        _buttonTransactionsLaw, _buttonPrivacyPolicy, _buttonCopyRight, _buttonSelectMatchType, _buttonAdv,
        _buttonReturnTitle, _buttonNo)

    Action<> _buttonUserInfoCallback, _buttonSelectCountryCallback, _buttonAlbumCallback, _buttonItemListCallback,
        _buttonPassCodeCallback, _buttonConfigCallback, _buttonHelpCallback, _buttonTermsOfServiceCallbackCallback,
        _buttonOfficialSiteCallback, _buttonCreditCallback, _buttonInquiryCallback, _buttonTransactionsLawCallback,
        _buttonPrivacyPolicyCallback, _buttonCopyRightCallback, _buttonSelectMatchTypeCallback, _buttonAdvCallback,
        _buttonReturnTitleCallback;

    HomeTopMenuDialog() { _destroy = false; }
    void OnBegin() override;

private:
    void Bind(const Ref<PushZoomButton>& entry, const Action<>& callback); // which may be given later

    Ref<PushZoomButton> _buttonUserInfo, _buttonSelectCountry, _buttonAlbum, _buttonItemList, _buttonPassCode,
        _buttonConfig, _buttonHelp, _buttonTermsOfService, _buttonOfficialSite, _buttonCredit, _buttonInquiry,
        _buttonTransactionsLaw, _buttonPrivacyPolicy, _buttonCopyRight, _buttonSelectMatchType, _buttonAdv,
        _buttonReturnTitle, _buttonNo;
};

} // namespace Game
