/*
 * Leads the player from the title to the home screen. A press on start asks for the server's
 * address and then either logs in or offers a new game. The login runs through three routines,
 * first the login itself, then a name change if a new name is kept, then the master data and the
 * user data. completedCallback is handed down through all three: true goes on to the purchases and
 * the home screen, false forgets the account. Where neither fits, as with a lost connection, it
 * isn't called at all.
 */
#include "home/title/TitleScene.h"
#include "app/media/BgmManager.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/app/Device.h"
#include "engine/storage/KeyValueStore.h"
#include "framework/asset/AssetResource.h"
#include "home/title/ServiceEndDialog.h"
#include "home/title/TitleNotices.h"
#include "home/title/TitleSceneTask.h"
#include "home/title/TitleStartButton.h"
#include "server/api/ServerApiManager.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UntoldMatch.h"
#include "server/save/UserSaveData.h"
#include "shop/billing/LogicPurchase.h"
#include "ui/small/MyWidgets.h"
#include "ui/sound/SoundUISE.h"

using namespace Game;
using namespace std::chrono;

CLASS(TitleScene)
SCREEN(TitleSceneTask)

static constexpr hours japan{9}; // ahead of UTC
// Japanese time turned into UTC: 14:00 there is 05:00 UTC on the same day.
static constexpr Clock::Time transferEnd = sys_days(2019y / 5 / 30) + 14h - japan;
// Midnight in Japan, which is 15:00 UTC on the day before.
static constexpr Clock::Time serviceEnd = sys_days(2019y / 7 / 1) - japan;

void TitleScene::OnCreated() {
    SceneBase::OnCreated();
    // The title starts afresh, so the screens that the player had stacked up before are dropped.
    HomeSceneBase::sceneStacks->clear();
    ServerApiManager::DestroyManager(); // all screens that waited for its answers are closed
    Tavo::Logic::LogicPurchase::Get().Clear();
}

void TitleScene::OnBegin() {
    SceneBase::OnBegin();
    _buttonStart->onClickAction = {this, &TitleScene::OnStartButton};
    _buttonTakeover->onClickAction = {this, &TitleScene::OnPasscodeButton};
    // Decided once, when the scene begins. A title that is already open keeps the button past that
    // time.
    if (Clock::Now() >= transferEnd) _buttonTakeover->Object()->SetActive(false);
    _buttonSaveClear->action = [] { UserSaveData::Get().ForgetAccount(); };
    _versionText->text = Format("Ver. {0}", ServerApiManager::client_version);
    UserSaveData::Get().LoadUserData();
    BgmManager::PlayTitle();
    BgmManager::Init();
    SoundUISE::Get()->LoadSe(nullptr);
}

void TitleScene::OnFrame() {
    if (!Root::CheckBackButton() || TouchBlocker::IsAny()) return;
    // Tells EnterGame to wait: a login that is already running goes on behind the question.
    _isAskingToQuit = true;
    OpenNotice(TitleNotices::exit, {this, [this](bool stay) {
                                        // Cleared for both answers, or EnterGame would wait
                                        // forever after the player chose to stay.
                                        _isAskingToQuit = false;
                                        if (!stay) Device::Quit();
                                    }});
}

// The two buttons are switched together, so a press on one also locks the other while the server
// is asked.
void TitleScene::SetButtonEnable(bool isEnable) {
    _buttonStart->Enable(isEnable);
    _buttonTakeover->Enable(isEnable);
    if (isEnable) _buttonStart->ResetStartButton();
}

void TitleScene::OnStartButton() {
    SetButtonEnable(false);
    SoundUISE::PlaySe(SEID::DECIDE);
    // Checked by the clock before the server is asked, so this dialog needs no connection.
    if (Clock::Now() >= serviceEnd) return OpenServiceEnd(0);
    GetServerUrl({this, &TitleScene::_OnStartButton});
}

void TitleScene::OnPasscodeButton() {
    SetButtonEnable(false);
    SoundUISE::PlaySe(SEID::DECIDE);
    GetServerUrl({this, &TitleScene::OpenPassCodeDialog});
}

void TitleScene::_OnStartButton() {
    SetButtonEnable(false);
    if (UserSaveData::Get().HasAccount()) {
        // The notices below have one button, so the answer doesn't matter and the login follows in
        // any case.
        const Action<bool> logIn(this, [this](bool) { RequestLogin(); });
        // At most one notice comes before the login. When this one is shown, WasLeft isn't asked
        // in this pass.
        if (KeyValueStore::TellComebackOnce()) return OpenNotice(TitleNotices::deletedSave, logIn);
        if (UntoldMatch::WasLeft()) return OpenNotice(TitleNotices::leftMatch, logIn);
        return RequestLogin();
    }
    // Without an account both ways end in the same dialog. A damaged save is explained first, so
    // that the player knows why he has to begin anew.
    if (!KeyValueStore::WasDamaged()) return OpenGameStartDialog();
    OpenNotice(TitleNotices::damagedSave, {this, [this](bool) { OpenGameStartDialog(); }});
}

void TitleScene::GetServerUrl(Action<> succeedCallback) {
    StartRoutine(ServerApiManager::GetServerUrl(Action(this, [=, this](int result) {
        switch (result) {
        case 0: return succeedCallback();
        case 2: return ServerApiManager::OpenTitleMaintenanceDialog();
        case 3: return ServerApiManager::OpenTitleAppUpdateDialog();
        // With an account it is mode 2, which has the buttons for refunds and none to close it.
        // Without one it is mode 1, from which the player gets back to the title.
        case 4: return OpenServiceEnd(UserSaveData::Get().HasAccount() ? 2 : 1);
        default: return OpenConnectionError();
        }
    })));
}

void TitleScene::OpenServiceEnd(int mode) {
    _serviceEndDialog->SetWindow(mode);
    // The buttons were switched off by the press that led here, so closing the window has to
    // switch them on again.
    _serviceEndDialog->OpenWindow({0, 0}, Action(this, [this](bool) { SetButtonEnable(true); }));
}

// ---- the login

bool TitleScene::CheckLoginResponseError(std::string_view clientCode) {
    // The codes after which the account on this device is given up. RequestLoginCoroutine answers
    // false for them, and RequestLogin then forgets the account.
    constexpr std::string_view lost[] = {"200", "205", "210", "211", "213"};
    return std::ranges::count(lost, clientCode) > 0;
}

void TitleScene::RequestLogin() {
    _buttonStart->SetLoading(true);
    // False has to mean that the account is lost, never just that a call failed, because the
    // account is forgotten here.
    StartRoutine(RequestLoginCoroutine(Action(this, [this](bool success) {
        if (success) return SettlePurchases();
        UserSaveData::Get().ForgetAccount();
        SetButtonEnable(true);
    })));
}

Routine TitleScene::RequestLoginCoroutine(Action<bool> completedCallback) {
    // Stays empty if the callback isn't called. It then matches none of the known codes, and the
    // connection error opens.
    std::string code;
    co_await UserDataManager::Get()->RequestUserLogin(
        {this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); }});
    if (code == "0" && Kesh::Asset::AssetResource::isInitialized())
        co_await RequestLoginCoroutine2(completedCallback);
    else if (code == "0")
        SetButtonEnable(true); // the player was told that the assets can't be used
    else if (CheckLoginResponseError(code))
        OpenNotice(TitleNotices::invalidated, {holdsAll, [completedCallback](bool) { completedCallback(false); }});
    else
        OpenConnectionError();
}

// Runs again from the top after a refused name, so it reads the kept name anew each time. With no
// name kept, code stays empty and the routine goes straight on to the data.
Routine TitleScene::RequestLoginCoroutine2(Action<bool> completedCallback) {
    std::string code;
    auto& save = UserSaveData::Get();
    const std::string newUserName = save.newUserName;
    if (!newUserName.empty())
        co_await UserDataManager::Get()->RequestUserNameChange(
            newUserName, {this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); }});
    if (code == "103") {
        OpenNotice(TitleNotices::forbiddenName, Action(this, [=, this](bool) {
            OpenNameInputDialogRetryVersion(
                {this, [=, this] { StartRoutine(RequestLoginCoroutine2(completedCallback)); }});
        }));
        // This pass ends here. The callback lives on in the notice, and the next pass takes it
        // over once a new name is entered.
        co_return;
    }
    // Without this the next login would ask for the same change again.
    if (!newUserName.empty()) save.KeepNewUserName("");
    co_await RequestLoginCoroutine3(completedCallback);
}

// The user data is asked for just after the master data has come whole. If either falls short the
// callback isn't called, since false would make RequestLogin forget a good account.
Routine TitleScene::RequestLoginCoroutine3(Action<bool> completedCallback) {
    bool isWhole = false;
    const Action<bool> read(this, [&isWhole](bool success) { isWhole = success; });
    co_await MasterDataManager::Get()->RequestAllMasterData(read);
    // The same callback overwrites isWhole, so the check after this line stands for the user data.
    if (isWhole) co_await UserDataManager::Get()->RequestAllUserData(read);
    if (isWhole) completedCallback(true);
}

// Enters the game from the callback of ConsumeProducts, which itself waits for Initialize, so
// purchases left open are dealt with before the home screen comes.
void TitleScene::SettlePurchases() {
    const Action<> enter(this, [this] { StartRoutine(EnterGame()); });
    Tavo::Logic::LogicPurchase::Get().Initialize(
        {holdsAll, [enter] { Tavo::Logic::LogicPurchase::Get().ConsumeProducts(enter); }}, Restart);
}

// Not over a question that the player has yet to answer.
Routine TitleScene::EnterGame() {
    co_await Until{[this] { return !_isAskingToQuit; }};
    MoveToHomeTopScene();
}
