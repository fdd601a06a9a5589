/*
 * Shows the player what went wrong with a call and brings the answer back, and blocks the screens
 * meanwhile. The error routines choose a window by the code and all go through Ask, which puts up
 * the blockers, opens the window, waits for an answer or a hang-up, calls back and takes the
 * blockers away. The table of common errors also decides which codes the callers of the API get to
 * see. At the end stands a login that loads everything without the title screen.
 */
#include "app/scene/Root.h"
#include "app/scene/SceneBase.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scenes.h"
#include "framework/camera/BGCamera.h"
#include "framework/util/Util.h"
#include "server/api/ServerApiManager.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/dialog/MessageDialog.h"
#include "ui/notice/AppUpdateDialog.h"
#include "ui/notice/MaintenanceDialog.h"

using Kesh::Log;
using Kesh::Util;

namespace Game {

namespace {
constexpr const char *errorTitle = "通信エラー", *networkError = "通信に失敗しました。\nリトライしますか？";
constexpr const char *retryText = "リトライ", *titleText = "タイトルへ";

struct CommonError {
    int64_t clientCode;
    // When false, the window has only the button that leads to the title.
    bool canRetry;
    const char* caption;
};
enum : int64_t { MAINTENANCE = 199, UPDATE = 203 };
// Each code listed here is kept from the caller: Take asks this table through CheckCommonApiError
// and reports no success for it. So a code that a screen handles itself must not be added.
constexpr CommonError commonErrors[] = {
    {110, true, "データベースへのアクセスに失敗しました。\nリトライしますか？"},
    {120, true, "ポータルとの連携に失敗しました。\nリトライしますか？"},
    {150, true, "現在配信されていません。\nリトライしますか？"},
    {MAINTENANCE, false, "メンテナンス中です。\nタイトル画面へ戻ります。"},
    {200, true, "ログインに失敗しました。\nリトライしますか？"},
    {202, false, "再ログインの必要があります。\nタイトル画面へ戻ります。"},
    {UPDATE, false, "アプリのアップデートの必要があります。\nタイトル画面へ戻ります。"},
    {204, false, "データの更新があります。\nタイトル画面へ戻ります。"},
    {998, false, "未知のエラーが発生しました。\nタイトル画面へ戻ります。"},
    {999, false, "未知のエラーが発生しました。\nタイトル画面へ戻ります。"},
};
// Null for a code that isn't listed; otherwise a pointer into the constant table, which nobody has
// to free.
const CommonError* FindCommonError(int64_t clientCode) {
    auto found = std::ranges::find(commonErrors, clientCode, &CommonError::clientCode);
    return found == std::end(commonErrors) ? nullptr : found;
}

template <class Notice> Ref<SceneObject> OpenNotice(const char* path, Action<bool> closed) {
    auto notice = Util::ResourceInstantiate<Notice>(path);
    Util::AddChildIdentity(BGCamera::GetDialogCanvas()->Object(), notice->Object());
    notice->Object()->SetSizeDelta({0, 0});
    notice->SetEnabled(true);
    notice->OpenWindow({0, 0}, std::move(closed));
    return notice->Object();
}
// An empty text for a button switches that button off.
Ref<SceneObject> OpenQuestion(const std::string& title, const std::string& caption, const std::string& yesText,
    const std::string& noText, Action<bool> closed) {
    auto dialog = MessageDialog::MakeDialog2(BGCamera::GetDialogCanvas()->Object());
    dialog->SetConfirmDialog(title, caption);
    dialog->SetYesButtonEnable(!yesText.empty());
    dialog->SetYesButtonText(yesText);
    dialog->SetNoButtonEnable(!noText.empty());
    dialog->SetNoButtonText(noText);
    dialog->OpenWindow({0, 0}, std::move(closed));
    return dialog->Object();
}
Ref<SceneObject> OpenMaintenance(Action<bool> closed) {
    return OpenNotice<MaintenanceDialog>("UI/Dialog/MaintenanceDialog", std::move(closed));
}
Ref<SceneObject> OpenAppUpdate(Action<bool> closed) {
    return OpenNotice<AppUpdateDialog>("UI/Dialog/AppUpdateDialog", std::move(closed));
}
} // namespace

bool ServerApiManager::CheckCommonApiError(int64_t clientCode) {
    return FindCommonError(clientCode);
}

Routine ServerApiManager::NetworkErrorCoroutine(int64_t responseCode, Action<bool> callback) {
    Log::Info("ResponseCode:{0} Title:{1}", responseCode, errorTitle);
    return OpenErrorDialogCoroutine(errorTitle, networkError, retryText, titleText, std::move(callback));
}

Routine ServerApiManager::CommonApiErrorCoroutine(int64_t clientCode, Action<bool> callback) {
    auto* error = FindCommonError(clientCode);
    const char* caption = error ? error->caption : networkError;
    Log::Info("ClientCode:{0} Caption:{1}", clientCode, caption);
    // These two codes have windows of their own, so their captions in the table only reach the
    // log.
    if (clientCode == MAINTENANCE) return OpenMaintenanceDialogCoroutine(std::move(callback));
    if (clientCode == UPDATE) return OpenAppUpdateDialogCoroutine(std::move(callback));
    // A code that isn't listed is treated like a network error and may be tried again. Code 120
    // offers both buttons, 202 only the one to the title.
    const bool canRetry = !error || error->canRetry;
    return OpenErrorDialogCoroutine(errorTitle, caption, canRetry ? retryText : "", titleText, std::move(callback));
}

Routine ServerApiManager::OpenErrorDialogCoroutine(
    std::string title, std::string caption, std::string yesText, std::string noText, Action<bool> dialogCallback) {
    // The texts are copied into the function, because Ask keeps it in its routine beyond this
    // call.
    return Ask([=](Action<bool> closed) { return OpenQuestion(title, caption, yesText, noText, std::move(closed)); },
        std::move(dialogCallback));
}

Routine ServerApiManager::OpenMaintenanceDialogCoroutine(Action<bool> dialogCallback) {
    return Ask(OpenMaintenance, std::move(dialogCallback));
}

Routine ServerApiManager::OpenAppUpdateDialogCoroutine(Action<bool> dialogCallback) {
    return Ask(OpenAppUpdate, std::move(dialogCallback));
}

// Opens a window through the given function and waits until it is answered. The blockers go up
// before the window and come down after the callback, so no touch reaches a screen while the
// answer is being dealt with.
Routine ServerApiManager::Ask(std::function<Ref<SceneObject>(Action<bool>)> open, Action<bool> dialogCallback) {
    const auto blockers = CreateSceneBlockers();
    Watched here; // the window may outlive this routine
    std::optional<bool> answer;
    const auto window = open({&here, [&answer](bool yes) { answer = yes; }});
    // The hang-up has to end the wait too, for then nobody may ever answer this window.
    co_await Until{[&answer] { return answer || *_hasHungUp; }};
    if (!answer) window->Destroy(); // another one has led to the title
    // Without an answer the callback gets false, the same as for the button to the title, which
    // ends the loop in Call.
    dialogCallback(answer.value_or(false));
    DestroySceneBlockers(blockers);
}

// Opened without Ask, so it puts up no blockers and a hang-up doesn't close it. Either answer
// leads to the title.
void ServerApiManager::OpenTitleMaintenanceDialog() {
    OpenMaintenance([](bool) { Get()->ReturnToTitle(); });
}

void ServerApiManager::OpenTitleAppUpdateDialog() {
    Get()->StartRoutine(Get()->OpenAppUpdateDialogCoroutine(nullptr));
}

// While there is one, no back key reaches a screen, nor what lies over it.
class SceneBlocker : public Component {};
CLASS(SceneBlocker)

std::vector<Ref<SceneObject>> ServerApiManager::CreateSceneBlockers() {
    std::vector<Ref<SceneObject>> blockers;
    if (auto& screen = *SceneBase::scene) blockers.push_back(CreateSceneBlocker(screen->Object(), nullptr));
    for (auto& above : Scenes::FindAll<SubSceneBase>())
        blockers.push_back(CreateSceneBlocker(above->Object(), above->sceneCamera));
    return blockers;
}

// The component SceneBlocker, by which IsSceneBlocked finds a blocker, must come with the
// resource, for none is added here.
Ref<SceneObject> ServerApiManager::CreateSceneBlocker(const Ref<SceneObject>& targetParent, Ref<Camera> camera) {
    auto blocker = Util::ResourceInstantiate<Canvas>("UI/SceneBlocker");
    Util::AddChildNormal(targetParent, blocker->Object());
    blocker->camera = camera ? camera : BGCamera::CameraComponent();
    return blocker->Object();
}

void ServerApiManager::DestroySceneBlockers(const std::vector<Ref<SceneObject>>& list) {
    for (auto& blocker : list)
        if (blocker) blocker->Destroy(); // not gone with its screen
}

bool ServerApiManager::IsSceneBlocked() {
    return !Scenes::FindAll<SceneBlocker>().empty();
}

// Does nothing once the calls have been hung up, so several failed calls don't each start the way
// to the title.
void ServerApiManager::ReturnToTitle() {
    if (!*_hasHungUp) Root::ReturnToTitle();
}

void ServerApiManager::HangUp() {
    _hasHungUp = true;
}

// The order is fixed: the address of the server is needed by all calls, an account by the login,
// and the login comes before the loading. Each later step runs only when the one before has set
// isWhole.
Routine ServerApiManager::TestLoginAndGetData(Action<> completedCallback) {
    const auto player = UserDataManager::Get();
    const auto masters = MasterDataManager::Get();
    co_await GetServerUrl(nullptr);
    UserSaveData::Get().LoadUserData();
    if (!UserSaveData::Get().HasAccount()) {
        Log::Info("ユーザーセーブデータがありません");
        // The new account is saved in the callback, before the login below is asked for.
        co_await player->RequestUserCreate(
            "", {this, [=](const Shared<ServerApiData>& call) { player->SaveAccount(*call); }});
    }
    bool isWhole = false;
    const Action<bool> read = {this, [&isWhole](bool success) { isWhole = success; }};
    // Only code "0" counts as a login. Another code, or the empty one of a call that was given up,
    // leaves isWhole false, and nothing more is loaded.
    co_await player->RequestUserLogin(
        {this, [&](const Shared<ServerApiData>& call) { read(call->ClientCode() == "0"); }});
    if (isWhole) co_await masters->RequestAllMasterData(read);
    if (isWhole) co_await player->RequestAllUserData(read);
    if (!isWhole) co_return; // the title is on its way
    co_await masters->LoadCommonAssetResourceCoroutine(false);
    completedCallback();
}

} // namespace Game
