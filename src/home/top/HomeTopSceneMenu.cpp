// Where the entries of the menu lead.
#include "battle/scene/BattleSceneTask.h"
#include "engine/app/Device.h"
#include "framework/util/UtilEx.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/top/ConfigDialog.h"
#include "home/top/HomeTopMenuDialog.h"
#include "home/top/HomeTopScene.h"
#include "home/top/PasscodeViewDialog.h"
#include "ui/web/UrlConst.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "quest/story/AdvSceneTask.h"
#include "server/requests/UserDataManager.h"
#include "ui/item/ItemListDialog.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"

namespace Game {

void HomeTopScene::BindMenu() {
    auto& menu = *_menuDialog;
    menu._buttonUserInfoCallback = [] { NextScene<HomeUnitUserInfoSceneTask>(); };
    menu._buttonSelectCountryCallback = [] { NextScene<HomeUnitSelectCountrySceneTask>(); };
    menu._buttonAlbumCallback = [] { NextScene<HomeUnitAlbumSceneTask>(); };
    menu._buttonItemListCallback = {this, &HomeTopScene::MenuItemListCallback};
    menu._buttonPassCodeCallback = {this, &HomeTopScene::MenuPassCodeCallback};
    menu._buttonConfigCallback = {this, &HomeTopScene::MenuConfigCallback};
    menu._buttonHelpCallback = [] { OpenWebViewDialog("ヘルプ", UrlConst::URL_Help()); };
    menu._buttonTermsOfServiceCallbackCallback = [] { OpenWebViewDialog("利用規約", UrlConst::URL_TermsOfService()); };
    menu._buttonOfficialSiteCallback = [] { Device::OpenAddress(UrlConst::URL_OfficialSite()); };
    menu._buttonCreditCallback = [] { OpenWebViewDialog("クレジット", UrlConst::URL_Credit()); };
    menu._buttonInquiryCallback = &Kesh::UtilEx::OpenMailer;
    menu._buttonTransactionsLawCallback = {this, [this] { _playerInfoHeader->OpenTransactionsLawDialog(); }};
    menu._buttonPrivacyPolicyCallback = [] {
        OpenWebViewDialog("プライバシーポリシー", UrlConst::URL_PrivacyPolicy());
    };
    menu._buttonCopyRightCallback = [] { OpenWebViewDialog("コピーライト", UrlConst::URL_CopyRight()); };
    menu._buttonSelectMatchTypeCallback = {this, &HomeTopScene::MenuSelectMatchTypeCallback};
    menu._buttonAdvCallback = [] { NextScene<AdvSceneTask>(); };
    menu._buttonReturnTitleCallback = &Root::ReturnToTitle;
}

void HomeTopScene::MenuItemListCallback() {
    _itemListDialog->InitItemList();
    _itemListDialog->OpenWindow({0, 0}, nullptr);
}

void HomeTopScene::MenuConfigCallback() {
    const auto dialog = MakeDialog<ConfigDialog>(_configDialogPrefab);
    dialog->task = task();
    dialog->OpenWindow(DialogCenter(), nullptr);
}

void HomeTopScene::MenuSelectMatchTypeCallback() {
    const auto root = Root::Get();
    root->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
    root->WaitMoveTask<BattleSceneTask>();
}

Routine HomeTopScene::RequestPassCodeCoroutine() {
    std::string passCode;
    const auto player = UserDataManager::Get();
    co_await player->RequestPassCode({this, [&passCode](bool, const std::string& answer) { passCode = answer; }});
    OpenPassCodeDialog(passCode);
}

void HomeTopScene::OpenPassCodeDialog(const std::string& passCode) {
    const auto dialog = MakeDialog<PasscodeViewDialog>(_passcodeViewDialogPrefab);
    dialog->SetPasscodeText(passCode);
    dialog->OpenWindow(DialogCenter(), nullptr);
}

} // namespace Game
