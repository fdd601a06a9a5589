/*
 * Makes an account on the server, keeps it on the device and opens a session with it.
 * RequestUserCreate draws a new uuid and remembers in _uuid, isTransfer and newUserName what was
 * asked; SaveAccount then joins these with the server's answer and stores them. RequestUserLogin
 * reads the stored account back, fills userLoginData from the reply and waits for the asset
 * loader. RequestSessionRefresh later replaces the session key in that same userLoginData.
 */
#include "app/scene/Root.h"
#include "engine/core/PerRun.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/storage/KeyValueStore.h"
#include "framework/asset/AssetResource.h"
#include "framework/log/Log.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UntoldMatch.h"
#include "server/save/UserSaveData.h"

using Kesh::Log;

namespace Game {

// Before the login there is no session, and the key is the one that every client has.
template <class Reply> static Shared<ServerApiData> RequestAccount(const char* apiName, std::string query) {
    return ServerApiManager::RequestApi<Reply>(apiName, ServerApiManager::_commonKey(), "", std::move(query), true);
}

// Of the last account that was asked for. Another window may change what the device keeps before the answer.
static PerRun<bool> isTransfer; // it comes from another device
static PerRun<std::string> newUserName;

// Nothing is stored here: the callback gets the finished call whatever its outcome, and the
// account is lost unless SaveAccount is then given that answer. SaveAccount takes _uuid from the
// latest request, so a second creation must not begin before the first is saved.
Routine UserDataManager::RequestUserCreate(std::string passCode, ServerApiCallback completedCallback) {
    Log::Info("ユーザーデータ作成");
    _uuid = SecureRandom::Uuid();
    isTransfer = !passCode.empty();
    newUserName = isTransfer ? "" : UserSaveData::Get().newUserName;
    ServerApiQuery query("uuid", _uuid);
    // The presence of pass_code is what makes this a transfer; for a new account only the uuid is
    // sent.
    if (!passCode.empty()) query("pass_code", passCode);
    const auto call = RequestAccount<UserCreateResponse>("/user/create/android", query.Text());
    co_await ServerApiManager::WaitFor(call);
    completedCallback(call);
}

// False means that the server refused and nothing was written.
bool UserDataManager::SaveAccount(const ServerApiData& created) {
    if (created.ClientCode() != "0") return false;
    // The check for an account and the writing stand in one block, so that no other window can
    // save its own between the two.
    KeyValueStore::Alone([&] {
        auto& save = UserSaveData::Get();
        // This leaves only the lambda. SaveAccount still returns true, and the login that follows
        // uses the account already there. A transfer goes on and replaces it.
        if (save.HasAccount() && !isTransfer) return; // made in another window meanwhile
        save.uuid = _uuid;
        save.userUniqueName = created.Data<UserCreateResponse>()->user_unique_name;
        save.newUserName = newUserName;
        save.SaveUserLoginData();
    });
    return true;
}

Routine UserDataManager::RequestUserLogin(ServerApiCallback completedCallback) {
    Log::Info("LoginTest Start!");
    auto& save = UserSaveData::Get();
    save.LoadUserData();
    // Without an account the routine ends before completedCallback is called, so an account must
    // have been saved first.
    if (!save.HasAccount()) {
        Log::Info("ユーザーセーブデータがありません");
        co_return;
    }
    const ServerApiQuery query = ServerApiQuery("uuid", save.uuid)("user_unique_name", save.userUniqueName)(
        "client_version", ServerApiManager::client_version);
    const auto call = RequestAccount<UserLoginResponse>("/user/login/android", query.Text());
    co_await ServerApiManager::WaitFor(call);

    if (call->ClientCode() == "0") {
        // The reference points into call, which this routine holds to its end, so it stays valid
        // across the waits below.
        const auto& reply = *call->Data<UserLoginResponse>();
        *userLoginData = {reply.key, reply.common_key, reply.user_name, reply.asset_url, reply.tutorial_no};
        co_await UntoldMatch::Tell();
        // The loader starts only after this address is set.
        Kesh::Asset::AssetResource::overrideURL = reply.asset_url;
        Watched here;
        bool isReady = false;
        Root::Get()->LoaderInitialize({&here, [&isReady] { isReady = true; }});
        // The loader's callback writes to isReady in this routine's frame. The wait keeps that
        // frame alive until then, and holds completedCallback back until the assets can be used.
        co_await Until{[&isReady] { return isReady; }};
    }
    completedCallback(call);
}

Routine UserDataManager::RequestSessionRefresh() {
    return Send<UserSessionRefreshResponse>(
        Changing({.apiName = "/user/session/refresh", .query = {"key", GetSessionKey()}, .isSecret = true}),
        ServerApiCallback(), [this](auto& reply) {
            // A reply without a key leaves the current one in use.
            if (reply.data.key) userLoginData->sessionKey = *reply.data.key;
        });
}

Routine UserDataManager::RequestPassCode(Action<bool, const std::string&> completedCallback) {
    return Change<UserPassCodeResponse>({.apiName = "/user/passcode", .isSecret = true},
        {holdsAll, [=](const Shared<ServerApiData>& call) {
             completedCallback(true, call->Data<UserPassCodeResponse>()->pass_code);
         }});
}

Routine UserDataManager::RequestTutorialSave(int tutorial_no, Action<bool> completedCallback) {
    return Change(
        {.apiName = "/tutorial/save", .query = {"tutorial_no", tutorial_no}, .needsLogin = true}, completedCallback);
}

// Each entry only builds its routine when SendAll calls it with a done callback; completedCallback
// belongs to the whole set and not to one of the four.
Routine UserDataManager::RequestAllUserData(Action<bool> completedCallback) {
    return SendAll({[this](Action<bool> done) { return RequestUserInfo(done); },
                       [this](Action<bool> done) { return RequestUserTitleList(done); },
                       [this](Action<bool> done) { return RequestUserCharacterListData(done); },
                       [this](Action<bool> done) { return RequestDeckListData(done); }},
        completedCallback);
}

} // namespace Game
