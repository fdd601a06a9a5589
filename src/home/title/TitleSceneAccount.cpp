// The windows of the title, and how a player gets his account in them.
#include "app/scene/Root.h"
#include "engine/draw/Canvas.h"
#include "engine/storage/KeyValueStore.h"
#include "framework/camera/BGCamera.h"
#include "framework/util/Util.h"
#include "home/title/GameStartDialog.h"
#include "home/title/TitleNotices.h"
#include "home/title/TitleScene.h"
#include "home/title/TitleStartButton.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/dialog/CommonInputDialog.h"
#include "ui/dialog/MessageDialog.h"

using namespace Game;
using Kesh::Util;

// ---- windows

template <class Dialog> Ref<Dialog> TitleScene::MakeDialog(const Shared<Template>& prefab) {
    // The prefab is instantiated first and then put below the title's canvas, so a window made
    // here is shown in that canvas. The body of the template stands in this source file, so it is
    // instantiated by the calls in this file.
    auto dialog = Util::Instantiate<Dialog>(prefab);
    Util::AddChildIdentity(_dialogCanvas->Object(), dialog->Object());
    return dialog;
}

Vector2 TitleScene::DialogCenter() const {
    // The middle is taken in the canvas's own coordinates and converted, as the windows made from
    // prefabs are opened at a world position.
    const auto canvas = _dialogCanvas->Object();
    return canvas->ToWorld(canvas->Rectangle().Center());
}

// The texts are filled in before the window opens. The answer goes to closed as a bool, and what
// true and false mean depends on the notice and its caller.
void TitleScene::OpenNotice(const TitleNotice& notice, Action<bool> closed) {
    auto dialog = MakeDialog<CommonConfirmDialog>(_commonConfirmDialogPrefab);
    notice.Fill(*dialog);
    dialog->OpenWindow(DialogCenter(), std::move(closed));
}

void TitleScene::OpenConnectionError() {
    auto dialog = MessageDialog::MakeDialog2(_dialogCanvas->Object());
    TitleNotices::connection.Fill(*dialog);
    // The buttons come back when the window has closed, whichever answer it gives, so the player
    // can try again.
    dialog->OpenWindow({0, 0}, Action(this, [this](bool) { SetButtonEnable(true); }));
}

void TitleScene::Restart(bool isSettled) {
    // This is static and may run on a screen other than the title, so it takes the dialog canvas
    // of BGCamera instead of _dialogCanvas, and its closing action captures no scene.
    auto dialog = MessageDialog::MakeDialog2(BGCamera::GetDialogCanvas()->Object());
    (isSettled ? TitleNotices::latePurchase : TitleNotices::refusedPurchase).Fill(*dialog);
    dialog->OpenWindow({0, 0}, [](bool) { Root::ReturnToTitle(); });
}

// ---- the account

void TitleScene::OpenGameStartDialog() {
    auto dialog = MakeDialog<GameStartDialog>(_gameStartDialogPrefab);
    dialog->_dialogCanvas = _dialogCanvas;
    // Only Start leads on to an account. With any other choice the player stays on the title and
    // gets his buttons back.
    dialog->OpenWindow(DialogCenter(), Action(this, [this](int choice) {
        choice == GameStartDialog::Start ? OpenCreateUserDialog() : SetButtonEnable(true);
    }));
}

void TitleScene::OpenCreateUserDialog() {
    // Yes goes on to the name of a new player. No is not a way out: it leads to the window for the
    // ID and password of an existing account.
    OpenNotice(
        TitleNotices::newData, {this, [this](bool isNew) { isNew ? OpenNameInputDialog() : OpenPassCodeDialog(); }});
}

void TitleScene::OpenNameInputDialog() {
    // The empty pass code asks for a new account. An empty name leads back to the question before
    // this one, so the player can still choose the takeover.
    AskName({this, [this] { RequestUserCreate(""); }}, {this, &TitleScene::OpenCreateUserDialog});
}

void TitleScene::OpenNameInputDialogRetryVersion(Action<> completedCallback) {
    // Here an empty name opens the same window again, with no way back to an earlier question. The
    // callback is captured by copy, because it has to outlast this call and each further round.
    AskName(completedCallback, {this, [=, this] { OpenNameInputDialogRetryVersion(completedCallback); }});
}

void TitleScene::AskName(Action<> named, Action<> empty) {
    // A name kept by an earlier attempt is offered again, so the player need not retype it.
    // Without one the default name stands in the field.
    const std::string before = UserSaveData::Get().newUserName;
    auto dialog = MakeDialog<CommonInputDialog>(_commonInputDialogPrefab);
    dialog->SetInputDialog("ユーザー名入力", "全角8文字まで\n(名前はいつでも変更出来ます)",
        before.empty() ? "名無しの冒険者" : before, "名前を入力...", 8);
    // There are three ways out: cancelling frees the buttons and runs neither action, a name of
    // nothing but blanks runs empty after a notice, and any other text runs named. Trimming serves
    // the test only; the text is passed on as typed.
    const auto answered = [=, this](bool yes, const std::string& text) {
        if (!yes) return SetButtonEnable(true);
        if (TextTools::Trim(text).empty())
            return OpenNotice(TitleNotices::emptyName, {holdsAll, [empty](bool) { empty(); }});
        // The name is stored before named() runs, because that action takes no argument and what
        // follows has to find the name in UserSaveData.
        UserSaveData::Get().KeepNewUserName(text);
        named();
    };
    dialog->OpenWindow(DialogCenter(), {this, answered});
}

void TitleScene::OpenPassCodeDialog() {
    auto dialog = MakeDialog<CommonInputDialog2>(_passcodeInputDialogPrefab);
    std::optional<std::string> caption; // the template's own
    // The warning that this device's data can't be reached again without its transfer ID is shown
    // only if there is an account here to lose.
    if (UserSaveData::Get().HasAccount())
        caption = "引継ぎIDとパスワードを\n入力してください\n<size=26><color=#FFE27A>この端末の今のデータには、\n"
                  "引継ぎIDがないと戻れなくなります</color></size>";
    dialog->SetInputDialog({}, caption, *transferId, {}, 8, *transferPassword, {}, 7);
    for (auto& field : dialog->Object()->GetAllBelow<InputField>(true)) // an input method may write in full width
        field->check = [takes = field->check](auto& text, int at, char16_t typed) {
            // Full-width signs lie in the same order as the ASCII ones, so moving the offset is
            // enough: 'Ａ' (U+FF21) is 0x20 above '！' and becomes 0x21 + 0x20 = 0x41, 'A'. The
            // result goes through the field's former check, which was captured before this one
            // replaced it.
            return takes(text, at, typed >= u'！' && typed <= u'～' ? char16_t(typed - u'！' + u'!') : typed);
        };
    const auto answered = [this](bool yes, const std::string& id, const std::string& password) {
        // Both are kept even when the player cancels, so the next opening shows what he typed.
        transferId = id;
        transferPassword = password;
        if (!yes) return SetButtonEnable(true);
        // The ID comes first and the password follows without a separator. The notice appears only
        // if the two together are blank.
        const std::string passCode = id + password;
        if (TextTools::Trim(passCode).empty())
            return OpenNotice(TitleNotices::emptyPassCode, {this, [this](bool) { OpenPassCodeDialog(); }});
        RequestUserCreate(passCode);
    };
    dialog->OpenWindow(DialogCenter(), {this, answered});
}

void TitleScene::RequestUserCreate(const std::string& passCode) {
    // Room is made before the server is asked, so that no account is created there which this
    // device then fails to store.
    if (!KeyValueStore::MakeRoomForLogin()) // the device could not keep the account
        return OpenNotice(TitleNotices::noRoom, {this, [this](bool) { SetButtonEnable(true); }});
    StartRoutine(RequestUserCreateCoroutine(passCode, {this, &TitleScene::RequestLogin}));
}

// The pass code is taken by value, because the routine goes on after its caller has returned and a
// reference could then point to a string that is gone.
Routine TitleScene::RequestUserCreateCoroutine(std::string passCode, Action<> completedCallback) {
    Shared<ServerApiData> call;
    const auto player = UserDataManager::Get();
    // The callback writes to call, which lives in the coroutine's frame and so survives the wait.
    // The next step dereferences it and relies on the answer having been set by then.
    co_await player->RequestUserCreate(
        passCode, {this, [&call](const Shared<ServerApiData>& answer) { call = answer; }});
    // If the account can't be saved from the answer, the routine ends without completedCallback,
    // so no login follows. The typed ID and password are still kept and stand in the window that
    // opens again.
    if (!player->SaveAccount(*call)) {
        OpenNotice(TitleNotices::wrongPassCode, {this, [this](bool) { OpenPassCodeDialog(); }});
        co_return;
    }
    _buttonStart->PushStartButton();
    // An empty pass code alone doesn't make the player new. The saved uuid must also be the one in
    // player->_uuid; if it differs, he is told that he had begun before. A filled pass code always
    // counts as a transfer.
    const bool isNew = passCode.empty() && UserSaveData::Get().uuid == player->_uuid;
    if (isNew) co_return completedCallback();
    // The ID and password have done their work, so a later takeover window starts with empty
    // fields. The login waits until the notice is closed.
    transferId = "";
    transferPassword = "";
    OpenNotice(passCode.empty() ? TitleNotices::begunBefore : TitleNotices::transferred,
        {holdsAll, [completedCallback](bool) { completedCallback(); }});
}
