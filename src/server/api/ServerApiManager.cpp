/*
 * Sends calls to the game server and turns the replies into records. Start makes the shared
 * ServerApiData and sets the routine Call going, which posts the form, lets Take judge the answer
 * and asks the player after a failure, until a reply is good or the call is given up. WaitFor
 * watches the same data for its end. GetServerUrl must have stored the server's address before the
 * first call, and the flag _hasHungUp, shared by all calls, ends those under way and keeps new
 * ones from leaving.
 */
#include "server/api/ServerApiManager.h"
#include "engine/app/Settings.h"
#include "engine/data/ColumnWatch.h"
#include "engine/data/TextTools.h"
#include "framework/net/WWWLoader.h"
#include "framework/util/Util.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

using Kesh::Log;

namespace Game {
CLASS(ServerApiManager)

const std::string ServerApiManager::client_version = Device::VersionName();

static Setting<std::string> loginKey("login-key", "tamvirel", "what hides the login; the game server has the same");

const std::string& ServerApiManager::_commonKey() {
    return *loginKey;
}

// Makes the object at the first use, together with the two stores that live on it. _instance isn't
// set here but by OnCreated of the new component.
Ref<ServerApiManager> ServerApiManager::Get() {
    if (!*_instance) {
        auto object = SceneObject::Make("ServerAPIManager");
        object->Persist();
        object->Add<ServerApiManager>();
        object->Add<MasterDataManager>();
        object->Add<UserDataManager>();
    }
    return *_instance;
}

void ServerApiManager::DestroyManager() {
    if (*_instance) (*_instance)->Object()->Destroy();
    _hasHungUp = false;
}

// ---- the content host

static Setting<std::string> contentHost("content-host", "", "the address from which the game downloads its content");

const std::string& ServerApiManager::ContentHost() {
    return *contentHost;
}

// Gives the text of the file to the callback, or null when none came. The text belongs to this
// routine, so the pointer holds only during the callback; whoever needs it longer must copy it.
// The parameters are taken by value because the routine outlives the call that made it.
static Routine Download(std::string file, Action<const std::string*> end) {
    Kesh::WWWLoader loader;
    std::optional<std::string> text;
    const std::string host = Kesh::Util::AddSlashTail(*contentHost);
    loader.LoadCacheBusting(
        host + "version_url/Android/" + file, Action(&loader, [&text](const Shared<HttpRequest>& www) {
            if (www) text = www->Body();
        }));
    co_await Until{[&loader] { return !loader.nowLoading(); }};
    end(text ? &*text : nullptr);
}

// The file holds either one of three words or the address itself. The words must match as a whole;
// any other text is stored as the address. Call puts the name of the API straight behind it and
// adds no slash.
Routine ServerApiManager::GetServerUrl(Action<int> end) {
    return Download(client_version + "/apiurl.txt", Action(holdsAll, [end](const std::string* text) {
        if (!text) return end(1);
        if (*text == "maintenance") return end(2);
        if (*text == "update") return end(3);
        if (*text == "serviceend") return end(4);
        _serverUrl = *text;
        end(0);
    }));
}

Routine ServerApiManager::GetAppStoreUrl(Action<const std::string&> end) {
    return Download("storeurl.txt", {holdsAll, [end](const std::string* text) { end(text ? *text : std::string()); }});
}

// ---- one call

Shared<ServerApiData> ServerApiManager::Start(Request request) {
    auto apiData = std::make_shared<ServerApiData>();
    apiData->type = request.type;
    // After a hang-up nothing is sent. The data is done without success, so WaitFor throws at once
    // and Data gives null.
    if (*_hasHungUp)
        apiData->isDone = true;
    else
        Get()->StartRoutine(Get()->Call(apiData, std::move(request)));
    return apiData;
}

// Routines have their turns in the order in which they were started. This one was started after the call, and sees its
// end in the same frame. The routine that has asked for the call would see it a frame later.
Routine ServerApiManager::WaitFor(Shared<ServerApiData> apiData) {
    co_await Until{[apiData] { return apiData->isDone; }};
    // Thrown, so that the code behind the waiting line doesn't run on without a reply.
    if (!apiData->isSucceed) throw GivenUp();
}

Routine ServerApiManager::Call(Shared<ServerApiData> apiData, Request request) {
    const std::string url = *_serverUrl + request.apiName;
    // A retry sends the same text. By it the server knows what it has done already, when only its answer was lost.
    const auto form =
        GetApiUrlPostVersion(*apiData, request.commonKey, request.sessionKey, request.org, request.bEscapeDataString);
    // The player's answer writes to "again" while the error routine is awaited, so it is settled
    // before the condition is looked at.
    for (bool again = true; again;) {
        const auto http = HttpRequest::Post(url, form);
        Log::Info("ServerAPI Request POST : {0}", url);
        // A hang-up ends the wait even when the server hasn't answered yet.
        co_await Until{[http] { return http->IsDone() || *_hasHungUp; }};
        if (*_hasHungUp) break;

        const auto clientCode = Take(*apiData, *http, request);
        if (apiData->isSucceed) {
            apiData->isDone = true;
            co_return;
        }
        apiData->isError = true;
        apiData->networkResponseCode = http->Status();
        const Action<bool> answer = {this, [&again](bool retry) { again = retry; }};
        // With a code, the server itself has refused the call, and the code picks the window.
        // Without one, there was no usable answer; a reply with status 200 that can't be read
        // lands there too.
        if (clientCode)
            co_await CommonApiErrorCoroutine(*clientCode, answer);
        else
            co_await NetworkErrorCoroutine(apiData->networkResponseCode, answer);
    }
    apiData->isDone = true;
    ReturnToTitle();
}

// Puts the session key into "key" and the encrypted query into "e", and leaves out what is empty.
// The key must be set before Encrypt, and it stays in apiData because Take decrypts the reply with
// the same lumoAes.
HttpRequest::Form ServerApiManager::GetApiUrlPostVersion(ServerApiData& apiData, const std::string& commonKey,
    const std::string& sessionKey, const std::string& org, bool bEscapeDataString) {
    HttpRequest::Form form;
    if (!sessionKey.empty()) form.emplace_back("key", sessionKey);
    apiData.lumoAes.SetKey(commonKey);
    if (!org.empty())
        form.emplace_back("e", apiData.lumoAes.Encrypt(bEscapeDataString ? org : TextTools::EscapeText(org)));
    return form;
}

std::string ServerApiManager::GetServerResponseText(const ServerApiData& apiData, std::string_view text) {
    return apiData.lumoAes.Decrypt(text);
}

// A development build warns of a field that the reply never has: on the screen, one would only see that something is
// empty.
template <class Read> static auto ReadReply(const std::string& apiName, Read read) {
#ifdef NDEBUG
    return read();
#else
    const ColumnWatch watch(FieldsOf<ServerApiResponseBase>());
    auto reply = read();
    if (const auto missing = watch.Missing(); !missing.empty())
        Report::Warning("The reply to " + apiName + " has " + missing);
    return reply;
#endif
}

// Judges one answer in two steps. The outer JSON is readable and gives the code; only when the
// code isn't a common error is "data" decrypted and read as the record. Code 103 isn't in the
// table of common errors, so it counts as success and goes to the caller, while 199 is returned
// without success and leads to a window.
std::optional<int64_t> ServerApiManager::Take(
    ServerApiData& apiData, const HttpRequest& answer, const Request& request) {
    // Cleared first, so that a failed retry doesn't leave the reply of the attempt before.
    apiData.resData = nullptr;
    if (answer.Status() != 200) {
        Log::Info("{0}", answer.Error());
        if (answer.Status() == 404) Report::Warning("The server has no call " + request.apiName);
        return std::nullopt;
    }
    apiData.resJsonHeader = answer.Body();
    try {
        const auto document = Document::Parse(apiData.resJsonHeader);
        const auto reply = FromJson<ServerApiResponseBase>(document->Root());
        const auto clientCode = TextTools::ToNumber<int64_t>(reply.client_code);
        if (!clientCode) throw FatalError("there is no code");
        if (CheckCommonApiError(*clientCode)) {
            apiData.resData = std::make_shared<ServerApiResponseBase>(reply);
            return clientCode;
        }
        apiData.resJsonData = GetServerResponseText(apiData, document->Root().Find("data").View());
        apiData.resData = ReadReply(request.apiName, [&] { return request.read(apiData.resJsonData); });
        // Read fills only the record. The code and the rest of the base come from the outer JSON
        // and have to be brought over, since ClientCode() reads them from resData.
        reply.BaseCopy(*apiData.resData);
        // Set last: when anything above throws, the call still counts as failed.
        apiData.isSucceed = true;
        return clientCode;
    } catch (const std::exception&) { // its text may hold a piece of the reply
        Log::Info("The reply to {0} can't be used; it has {1} bytes", request.apiName, answer.Body().size());
        return std::nullopt;
    }
}

} // namespace Game
