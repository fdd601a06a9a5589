/*
 * Fills the strip with the player's name, level, currencies and AP from the user data, and opens
 * the dialogs that are reached from it. RefreshHomeInfo runs two server requests in turn and then
 * redraws through UpdatePlayerInfo, which ends in UpdateAp. UpdateAp compares with the values it
 * showed last, so unchanged AP starts no new count. The dialog openers follow one order: make the
 * dialog from its prefab, give it texts and callbacks, and open the window last.
 */
#include "home/widgets/HomePlayerInfoHeader.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Atlas.h"
#include "framework/sound/SoundUtil.h"
#include "home/web/UrlConst.h"
#include "home/web/WebViewMultipleDialog.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/layout/HorizontalGauge.h"
#include "ui/notice/ApRecoverDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(HomePlayerInfoHeader)

static bool CanBuyStones() {
    return MasterDataManager::Get()->masterSettingData->stonePurchaseFlag == 1;
}

// ---- the strip

void HomePlayerInfoHeader::OnBegin() {
    const auto& login = *UserDataManager::Get()->userLoginData;
    _userNameText->text = login.userName;
    _buttonApRecover->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &HomePlayerInfoHeader::OnApButton});
    // The lambda picks the overload without arguments, which opens the shop at this button in
    // stone mode.
    _buttonBuyStone->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { OpenShopBuyDialog(); }});
    // The buttons start hidden unless tutorialNo is 0.
    SetButtonEnable(login.tutorialNo == 0);
}

// The stone button needs more than isEnable: it stays hidden as long as the master data does not
// allow purchases, so enabling both may show just the AP button.
void HomePlayerInfoHeader::SetButtonEnable(bool isEnable) {
    _buttonApRecover->Object()->SetActive(isEnable);
    _buttonBuyStone->Object()->SetActive(isEnable && CanBuyStones());
}

void HomePlayerInfoHeader::Show(bool bShow) {
    _objVisible->SetActive(bShow);
}

// Redraws from the user data already at hand and asks the server for nothing. Without a login it
// returns before touching userInfoData, and the old texts stay.
void HomePlayerInfoHeader::UpdatePlayerInfo() {
    const auto player = UserDataManager::Get();
    if (!player->isLogin()) return;
    const auto& info = *player->userInfoData;
    _userNameText->text = UserDataManager::GetUserName();
    _userTitleText->text = info.GetUserTitleName();
    _LvNumText->text = std::to_string(info.userLevel);
    _moneyNumText->SetNumber(info.userGold);
    _stoneNumText->SetNumber(info.userStoneTotal);
    _expNextText->text = Format("next {0:#,0}", info.userExperienceNext);
    _expGauge->SetGaugeRatio(info.GetExperienceRatio());
    // A region below 1 has no symbol, so it is hidden and no sprite is looked up. The 0 in the
    // sprite name is literal and not padding: region 3 gives "i_country03".
    _regionSymbol->Object()->SetActive(info.userRegion >= 1);
    if (info.userRegion >= 1) _regionSymbol->sprite = _commonUiAtlas->Find(Format("i_country0{0}", info.userRegion));
    UpdateAp();
}

// Shows AP and the time to recovery, each with its own memory of what was shown last. The two
// comparisons are separate because the time goes on changing while the AP stays the same.
void HomePlayerInfoHeader::UpdateAp() {
    const auto player = UserDataManager::Get();
    if (!player->isLogin()) return;
    const auto& info = *player->userInfoData;
    const int apNow = info.GetNowAp(), apMax = info.userApMax;
    // Set before the comparisons, on each call with a login, because OnApButton reads it to choose
    // between a notice and the recovery dialog.
    isAPMax = apNow >= apMax;
    if (apNow != prev_apNow || apMax != prev_apMax) {
        // A negative prev_apNow means that nothing has been shown yet, so the first count starts
        // at its own target and the number does not run up. Later, going from 20 to 25 counts from
        // 20.
        const int from = prev_apNow < 0 ? apNow : prev_apNow;
        prev_apNow = apNow;
        // Must be stored before the tween starts, since ShowAp takes the maximum from here and not
        // as an argument.
        prev_apMax = apMax;
        Tween::Whole(Ref(this), "ap", from, apNow, CountText::usualSeconds, [this](int64_t ap) { ShowAp(int(ap)); });
    }
    // 61 seconds give 120 and show 0:02, 60 seconds give 119 and show 0:01, and 0 seconds give 59
    // and show 0:00.
    const int calcSec = int(info.GetRestApRecoverSec()) + 59; // a minute that has begun counts as a whole one
    if (calcSec == prev_calcSec) return;
    prev_calcSec = calcSec;
    _apRecoverTimeText->text = Format("{0}:{1:00}", calcSec / 3600, calcSec % 3600 / 60);
}

void HomePlayerInfoHeader::ShowAp(int ap) {
    _apNumText->text = Format("{0}<size=20><color=#C9BDF0>/{1}</color></size>", ap, prev_apMax);
    // AP above the maximum fills the gauge and no more. The same test keeps a maximum of 0 out of
    // the division, as long as ap is not negative.
    _apGauge->SetGaugeRatio(ap >= prev_apMax ? 1 : float(ap) / float(prev_apMax));
}

void HomePlayerInfoHeader::RefreshHomeInfo() {
    StartRoutine(RefreshHomeInfoRoutine());
}

// The requests run one after the other. The two callbacks come after UpdatePlayerInfo, so
// listeners run once both requests have ended and the strip has been redrawn.
Routine HomePlayerInfoHeader::RefreshHomeInfoRoutine() {
    co_await UserDataManager::Get()->RequestUserInfo(nullptr);
    co_await UserDataManager::Get()->RequestHomeInfo(nullptr);
    UpdatePlayerInfo();
    _refreshEndCallback();
    _refreshEndCallback2();
}

// ---- more of everything

void HomePlayerInfoHeader::OpenShopBuyDialog() {
    OpenShopBuyDialog(_buttonBuyStone->Object()->WorldPosition(), ShopItemListDialog::Mode::STONE);
}

// The header and both callbacks are set before SetParam and OpenWindow, so they are in place when
// the window opens. A reload asked for by the shop runs the whole refresh of this strip.
void HomePlayerInfoHeader::OpenShopBuyDialog(Vector2 openPos, ShopItemListDialog::Mode mode) {
    const auto shop = HomeSceneBase::MakeDialog<ShopItemListDialog>(_shopBuyDialogPrefab);
    shop->_infoHeader = this;
    shop->_reloadListCallback = {this, &HomePlayerInfoHeader::RefreshHomeInfo};
    shop->_WebViewCallBack = {this, &HomePlayerInfoHeader::OpenTransactionsLawDialog};
    shop->SetParam(mode);
    shop->OpenWindow(openPos);
}

// The first button declines and is passed as the yes answer, so the callback gets true for "no
// purchase" and false for the way to the shop. When stones are not sold, there is one button,
// which closes the notice.
void HomePlayerInfoHeader::OpenStoneShortageDialog(Vector2 shopPos) {
    const bool isSold = CanBuyStones();
    CommonDialogGacha("魔宝珠", isSold ? "魔宝珠が足りません\n購入しますか？" : "魔宝珠が足りません", isSold ? 2 : 1,
        isSold ? "いいえ" : "とじる", "購入", Action(this, [this, shopPos](bool isEnough) {
            SoundUISE::PlaySe(isEnough ? SEID::CANCEL : SEID::DECIDE);
            if (!isEnough) OpenShopBuyDialog(shopPos, ShopItemListDialog::Mode::STONE);
        }));
}

void HomePlayerInfoHeader::OnApButton() {
    if (isAPMax) return CommonDialog("ＡＰ回復", "ＡＰは上限まで回復しています", "とじる");
    OpenApRecoverDialog();
}

void HomePlayerInfoHeader::OpenApRecoverDialog() {
    OpenApRecoverDialog(HomeSceneBase::DialogCanvas()->Object(), _buttonApRecover->Object()->WorldPosition());
}

// The answer is ignored: the strip is redrawn from the user data whatever the player chose.
void HomePlayerInfoHeader::OpenApRecoverDialog(const Ref<SceneObject>& parentTf, Vector2 openPos) {
    const auto dialog = _apRecoverDialogPrefab->Make<ApRecoverDialog>(parentTf);
    dialog->_playerInfoHeader = this;
    dialog->OpenWindow(openPos, {this, [this](bool) { UpdatePlayerInfo(); }});
}

// ---- notices and pages

static Ref<CommonConfirmDialog> MakeNotice(const Shared<Template>& prefab, const std::string& title,
    const std::string& caption, const std::string& yes, const std::string& no) {
    // The dialog is returned unopened, so that a caller can still change it, as CommonDialogGacha
    // does with the button sound.
    const auto dialog = HomeSceneBase::MakeDialog<CommonConfirmDialog>(prefab);
    dialog->SetConfirmDialog(title, caption);
    dialog->SetAnswers(yes, no);
    return dialog;
}

void HomePlayerInfoHeader::CommonDialog(const std::string& strTitle, const std::string& strCaption,
    const std::string& strYesButtonText, Action<bool> callBackFunc) {
    MakeNotice(_noticeDialogPrefab, strTitle, strCaption, strYesButtonText, "")
        ->OpenWindow(HomeSceneBase::DialogCenter(), std::move(callBackFunc));
}

void HomePlayerInfoHeader::TestDialog(const std::string& titleStr, const std::string& captionStr,
    const std::string& buttonYesStr, const std::string& buttonNoStr, Action<bool> closedCallback) {
    MakeNotice(_commonConfirmDialogPrefab, titleStr, captionStr, buttonYesStr, buttonNoStr)
        ->OpenWindow(HomeSceneBase::DialogCenter(), std::move(closedCallback));
}

// With numButton at 1 or less, strButton2 is dropped and an empty text takes its place.
void HomePlayerInfoHeader::CommonDialogGacha(const std::string& strTitle, const std::string& strCaption, int numButton,
    const std::string& strButton1, const std::string& strButton2, Action<bool> callBackFunc) {
    const auto dialog =
        MakeNotice(_noticeDialogPrefab, strTitle, strCaption, strButton1, numButton > 1 ? strButton2 : "");
    // The callback has to play the sound itself, as OpenStoneShortageDialog does. With the default
    // left on, two sounds would meet.
    dialog->enableDefaultButtonSE = false;
    dialog->OpenWindow(HomeSceneBase::DialogCenter(), std::move(callBackFunc));
}

void HomePlayerInfoHeader::OpenTransactionsLawDialog() {
    const auto page = HomeSceneBase::MakeDialog<WebViewMultipleDialog>(_webViewMultipleDialogPrefab);
    page->SetParam("特定商取引法・資金決済法に関して");
    page->OpenWindow(HomeSceneBase::DialogCenter(), nullptr);
}

void HomePlayerInfoHeader::OpenWebViewDialog(const std::string& strTitle, const std::string& strURL) {
    const auto page = HomeSceneBase::MakeDialog<WebViewDialog>(_webViewDialogPrefab);
    page->SetParam(strTitle, strURL);
    page->OpenWindow(HomeSceneBase::DialogCenter(), nullptr);
}

// Loads the voice through the current scene's task and plays it when the load is done; without a
// scene, nothing is played. Type 5 with variation 1 reads shop_05_1.wav, as only the type is
// padded to two digits.
void HomePlayerInfoHeader::PlayShopBuyVoice(int typeId, int variationId) {
    const auto screen = HomeSceneBase::scene();
    if (!screen) return;
    const auto task = screen->task();
    const std::string id = Format("ID_SHOPVOICE_{0:00}_{1}", typeId, variationId), group = "voice";
    const std::string path = Format("/Archive/Sound/VOICE/shop/shop_{0:00}_{1}.wav", typeId, variationId);
    task->assetResourceManager->AddAsset(id, path, group);
    // id and group are captured by value, since the load may end after this method has returned.
    // Other voices are stopped only then, right before the new one starts.
    task->LoadAssetList({task, [task, id, group] {
                             Kesh::SoundUtil::StopVoiceAll();
                             Kesh::SoundUtil::PlayVoice(task->assetResourceManager->GetAsset<SoundClip>(id, group));
                         }});
}

} // namespace Game
