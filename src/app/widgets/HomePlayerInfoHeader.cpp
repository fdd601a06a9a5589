/*
 * Once the player is logged in, compares his record with the strip frame by frame and rewrites the
 * strip when they differ. OnLateFrame notices a new record, fills texts and gauges from it and
 * then tells _refreshEndCallback. AP and their recovery time are worked out again on each update,
 * since they change between two answers of the server. The rest opens windows: shop matters go to
 * the ShopWindows on the same object, notices to HomeSceneBase, and the overloads without a place
 * start from the button that belongs to them.
 */
#include "app/widgets/HomePlayerInfoHeader.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Atlas.h"
#include "server/requests/UserDataManager.h"
#include "shop/window/ApRecoverDialog.h"
#include "shop/window/ShopWindows.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/layout/HorizontalGauge.h"
#include "ui/layout/SlideHideObject.h"
#include "ui/sound/SoundUISE.h"
#include "ui/web/WebViewMultipleDialog.h"

namespace Game {
CLASS(HomePlayerInfoHeader)

// ---- the strip

void HomePlayerInfoHeader::OnBegin() {
    _buttonApRecover->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &HomePlayerInfoHeader::OnApButton});
    _buttonBuyStone->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { OpenShopBuyDialog(); }});
    // Both buttons stay hidden while the login data names a step of the tutorial other than 0.
    SetButtonEnable(UserDataManager::Get()->userLoginData->tutorialNo == 0);
}

void HomePlayerInfoHeader::SetButtonEnable(bool isEnable) {
    _buttonApRecover->Object()->SetActive(isEnable);
    _buttonBuyStone->Object()->SetActive(isEnable && ShopWindows::AreStonesSold());
}

void HomePlayerInfoHeader::Show(bool bShow) {
    _objVisible->SetActive(bShow);
}

void HomePlayerInfoHeader::OnLateFrame() {
    const auto player = UserDataManager::Get();
    if (!player->isLogin()) return;
    // Pointers are compared, not contents: a new answer is noticed because it is another object.
    // Changing the record in place would go unseen here, except for the name, which is compared as
    // text.
    if (player->userInfoData != _shown || UserDataManager::GetUserName() != *_userNameText->text) {
        const auto panel = Object()->GetAbove<SlideHideObject>();
        // Returning before _shown is set keeps the difference, so a later frame finds it again. AP
        // stand still until then too.
        if (panel && panel->IsLeaving()) return; // later: its numbers count up where they can be seen
        // Has to be read before _shown is replaced. The first filling is no news, so the callback
        // is left out for it.
        const bool isFirst = !_shown;
        _shown = player->userInfoData;
        UpdatePlayerInfo();
        if (!isFirst) _refreshEndCallback();
    }
    UpdateAp();
}

void HomePlayerInfoHeader::UpdatePlayerInfo() {
    const auto& info = *_shown;
    _userNameText->text = UserDataManager::GetUserName();
    _userTitleText->text = info.GetUserTitleName();
    _LvNumText->text = std::to_string(info.userLevel);
    _moneyNumText->SetNumber(info.userGold);
    _stoneNumText->SetNumber(info.userStoneTotal);
    _expNextText->text = Format("next {0:#,0}", info.userExperienceNext);
    _expGauge->SetGaugeRatio(info.GetExperienceRatio());
    _regionSymbol->Object()->SetActive(info.userRegion >= 1);
    // Country 3 gets the picture "i_country03". Without a country the symbol is hidden and its old
    // sprite doesn't matter.
    if (info.userRegion >= 1) _regionSymbol->sprite = _commonUiAtlas->Find(Format("i_country0{0}", info.userRegion));
}

// AP grow back with time, without a newer answer of the server.
void HomePlayerInfoHeader::UpdateAp() {
    const auto& info = *_shown;
    const int apNow = info.GetNowAp(), apMax = info.userApMax;
    // Kept for OnApButton, which then offers no recovery to a player who is full.
    isAPMax = apNow >= apMax;
    if (apNow != prev_apNow || apMax != prev_apMax) {
        // -1 means that nothing has been shown yet. The first value then starts from itself
        // instead of counting up from -1; later a change from 20 to 25 counts from 20.
        const int from = prev_apNow < 0 ? apNow : prev_apNow;
        prev_apNow = apNow;
        // ShowAp reads the maximum from this field, so it has to be new before the tween calls it.
        prev_apMax = apMax;
        Tween::Whole(Ref(this), "ap", from, apNow, CountText::usualSeconds, [this](int64_t ap) { ShowAp(int(ap)); });
    }
    // 61 seconds become 120 and show as 0:02, 3541 become 3600 and show as 1:00, and 0 becomes 59
    // and shows as 0:00.
    const int calcSec = int(info.GetRestApRecoverSec()) + 59; // a minute that has begun counts as a whole one
    if (calcSec == prev_calcSec) return;
    prev_calcSec = calcSec;
    _apRecoverTimeText->text = Format("{0}:{1:00}", calcSec / 3600, calcSec % 3600 / 60);
}

void HomePlayerInfoHeader::ShowAp(int ap) {
    _apNumText->text = Format("{0}<size=20><color=#C9BDF0>/{1}</color></size>", ap, prev_apMax);
    // AP can exceed the maximum, and the gauge is simply full then. The comparison also keeps a
    // maximum of 0 away from the division. 30 of 120 fill a quarter.
    _apGauge->SetGaugeRatio(ap >= prev_apMax ? 1 : float(ap) / float(prev_apMax));
}

// ---- what opens from it

void HomePlayerInfoHeader::OpenShopBuyDialog() {
    OpenShopBuyDialog(_buttonBuyStone->Object()->WorldPosition(), ARTICLE_TYPE::STONE);
}
void HomePlayerInfoHeader::OpenShopBuyDialog(Vector2 openPos, ARTICLE_TYPE mode) {
    Object()->Get<ShopWindows>()->OpenShop(openPos, mode);
}
void HomePlayerInfoHeader::OpenStoneShortageDialog() {
    OpenStoneShortageDialog(_buttonBuyStone->Object()->WorldPosition());
}
void HomePlayerInfoHeader::OpenStoneShortageDialog(Vector2 shopPos) {
    Object()->Get<ShopWindows>()->TellOfTooFewStones(shopPos);
}
void HomePlayerInfoHeader::OpenShopBuyConfirmDialogFrame(Vector2 openPos) {
    Object()->Get<ShopWindows>()->OfferRoom(openPos);
}
void HomePlayerInfoHeader::OpenShopBuyConfirmDialogFrameLimit(Vector2 openPos) {
    Object()->Get<ShopWindows>()->TellOfTooManyUnits(openPos);
}
void HomePlayerInfoHeader::PlayShopBuyVoice(int typeId, int variationId) {
    ShopWindows::PlayVoice(typeId, variationId);
}

void HomePlayerInfoHeader::OnApButton() {
    if (isAPMax) return CommonDialog("AP回復", "APは上限まで回復しています", "とじる");
    OpenApRecoverDialog();
}

void HomePlayerInfoHeader::OpenApRecoverDialog() {
    OpenApRecoverDialog(HomeSceneBase::DialogCanvas()->Object(), _buttonApRecover->Object()->WorldPosition());
}

void HomePlayerInfoHeader::OpenApRecoverDialog(const Ref<SceneObject>& parentTf, Vector2 openPos) {
    const auto dialog = _apRecoverDialogPrefab->Make<ApRecoverDialog>(parentTf);
    // Set before the window opens, so that the dialog knows its strip from the start.
    dialog->_playerInfoHeader = this;
    dialog->OpenWindow(openPos, nullptr);
}

void HomePlayerInfoHeader::OpenTransactionsLawDialog() {
    WebViewMultipleDialog::OpenOver(HomeSceneBase::DialogCanvas()->Object());
}

void HomePlayerInfoHeader::OpenWebViewDialog(const std::string& strTitle, const std::string& strURL) {
    HomeSceneBase::OpenWebViewDialog(strTitle, strURL);
}

void HomePlayerInfoHeader::CommonDialog(const std::string& strTitle, const std::string& strCaption,
    const std::string& strYesButtonText, Action<bool> callBackFunc) {
    HomeSceneBase::OpenNotice(strTitle, strCaption, std::move(callBackFunc))->SetAnswers(strYesButtonText);
}

void HomePlayerInfoHeader::TestDialog(const std::string& titleStr, const std::string& captionStr,
    const std::string& buttonYesStr, const std::string& buttonNoStr, Action<bool> closedCallback) {
    HomeSceneBase::OpenNotice(titleStr, captionStr, std::move(closedCallback), "UI/Dialog/CommonConfirmDialog")
        ->SetAnswers(buttonYesStr, buttonNoStr);
}

Ref<CommonConfirmDialog> HomePlayerInfoHeader::CommonDialogGacha(const std::string& strTitle,
    const std::string& strCaption, int numButton, const std::string& strButton1, const std::string& strButton2,
    Action<bool> callBackFunc) {
    const auto dialog = HomeSceneBase::OpenNotice(strTitle, strCaption, std::move(callBackFunc));
    // An empty second text stands for a dialog with one button.
    dialog->SetAnswers(strButton1, numButton > 1 ? strButton2 : "");
    // The sounds are swapped along with the meaning of the answers: the first button sounds like a
    // refusal, the second like a decision.
    dialog->decideButtonSEID = SEID::CANCEL; // the first answer leaves all as it is
    dialog->cancelButtonSEID = SEID::DECIDE;
    return dialog;
}

} // namespace Game
