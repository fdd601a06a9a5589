// Where the entries of the menu lead.
#include "app/widgets/HomePlayerInfoHeader.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/app/Device.h"
#include "framework/util/UtilEx.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/top/ConfigDialog.h"
#include "home/top/HomeTopMenuDialog.h"
#include "home/top/HomeTopScene.h"
#include "home/top/PasscodeViewDialog.h"
#include "quest/story/AdvSceneTask.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/web/UrlConst.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"
#include "units/item/ItemListDialog.h"

namespace Game {

// Hands each entry its action once; nothing is opened here. Places move to another screen of the
// game or open one of its windows, while pages are mostly web pages and ways out of the game.
void HomeTopScene::BindMenu() {
    _menuDialog->AddPlaces({
        {"Profile", "プロフィール", [] { NextScene<HomeUnitUserInfoSceneTask>(); }},
        {"Country", "国の選択", [] { NextScene<HomeUnitSelectCountrySceneTask>(); }},
        {"Album", "図鑑", [] { NextScene<HomeUnitAlbumSceneTask>(); }},
        {"Item", "アイテム", {this, &HomeTopScene::MenuItemListCallback}},
        {"Settings", "設定", {this, &HomeTopScene::MenuConfigCallback}},
        {"Transfer", "データ引継ぎ", {this, &HomeTopScene::MenuPassCodeCallback}},
        {"Battle", "オート対戦", {this, &HomeTopScene::MenuSelectMatchTypeCallback}, false}, // nothing prepares it
    });
    // The addresses are asked for inside the lambdas, at the tap and not while binding. The same
    // holds for _playerInfoHeader, which is read only when its entry is chosen.
    _menuDialog->AddPages({
        {"Story", "プロローグ", [] { NextScene<AdvSceneTask>(); }},
        {"Help", "ヘルプ", [] { OpenWebViewDialog("ヘルプ", UrlConst::URL_Help()); }},
        {"Inquiry", "お問い合わせ", [] { Kesh::UtilEx::OpenMailer(UserSaveData::Get().userUniqueName); }},
        {"Site", "公式サイト", [] { Device::OpenAddress(UrlConst::URL_OfficialSite()); }},
        {"Terms", "利用規約", [] { OpenWebViewDialog("利用規約", UrlConst::URL_TermsOfService()); }},
        {"Privacy", "プライバシーポリシー",
            [] { OpenWebViewDialog("プライバシーポリシー", UrlConst::URL_PrivacyPolicy()); }},
        {"Law", "特定商取引法", {this, [this] { _playerInfoHeader->OpenTransactionsLawDialog(); }}},
        {"Credit", "クレジット", [] { OpenWebViewDialog("クレジット", UrlConst::URL_Credit()); }},
        {"Copyright", "コピーライト", [] { OpenWebViewDialog("コピーライト", UrlConst::URL_CopyRight()); }},
        {"Title", "タイトルへもどる", &Root::ReturnToTitle},
    });
}

// This window is a kept member and not made from a template, so its list is set up at every
// opening, before it shows.
void HomeTopScene::MenuItemListCallback() {
    _itemListDialog->InitItemList();
    _itemListDialog->OpenWindow({0, 0}, nullptr);
}

// The window gets the task of this scene before it opens, so the task is already there when its
// opening code runs.
void HomeTopScene::MenuConfigCallback() {
    const auto dialog = MakeDialog<ConfigDialog>(_configDialogPrefab);
    dialog->task = task();
    dialog->OpenWindow(DialogCenter(), nullptr);
}

// The mode goes into the shared Root before the move starts, so that it is in place when the
// battle scene begins.
void HomeTopScene::MenuSelectMatchTypeCallback() {
    const auto root = Root::Get();
    root->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
    root->WaitMoveTask<BattleSceneTask>();
}

// The answer is written into a local of this routine, which stays alive during the wait. The flag
// that comes with it is not looked at: whatever text has arrived is shown, and an empty one leaves
// both parts of the window empty.
Routine HomeTopScene::RequestPassCodeCoroutine() {
    std::string passCode;
    const auto player = UserDataManager::Get();
    co_await player->RequestPassCode({this, [&passCode](bool, const std::string& answer) { passCode = answer; }});
    OpenPassCodeDialog(passCode);
}

// The text is set before the window opens. PasscodeViewDialog cuts it into id and password itself,
// so it has to come here in one piece.
void HomeTopScene::OpenPassCodeDialog(const std::string& passCode) {
    const auto dialog = MakeDialog<PasscodeViewDialog>(_passcodeViewDialogPrefab);
    dialog->SetPasscodeText(passCode);
    dialog->OpenWindow(DialogCenter(), nullptr);
}

} // namespace Game
