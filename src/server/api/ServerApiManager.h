#pragma once
#include "engine/app/Device.h"
#include "engine/core/PerRun.h"
#include "engine/core/Shared.h"
#include "engine/net/HttpRequest.h"
#include "engine/scene/SceneObject.h"
#include "server/api/ServerApiData.h"

class Camera;

namespace Game {

// The one client of the game server. Its object carries the stores of the player's and of the master data too. When a
// call fails, the player decides whether it is sent again or leads to the title. In that case nobody who waited for the
// answer goes on, and no other call leaves before the title stands.
class ServerApiManager : public Component {
public:
    static Ref<ServerApiManager> Get();

    static const std::string client_version;
    static const std::string& _commonKey(); // of the calls before the login

    // ---- one call, with the record that its reply holds. Screens take the requests of UserDataManager.
    // `org` is the query, "name=value&name=value". Its values are escaped already, or the whole text still must be.
    template <class T>
    static Shared<ServerApiData> RequestApi(
        std::string apiName, std::string commonKey, std::string sessionKey, std::string org, bool bEscapeDataString) {
        return Start({apiName, commonKey, sessionKey, org, bEscapeDataString, &typeid(T), &Read<T>});
    }
    // Goes on in the frame in which the answer comes; never, when the player gave the call up.
    static Routine WaitFor(Shared<ServerApiData> apiData);
    static HttpRequest::Form GetApiUrlPostVersion(ServerApiData& apiData, const std::string& commonKey,
        const std::string& sessionKey, const std::string& org, bool bEscapeDataString);
    static std::string GetServerResponseText(
        const ServerApiData& apiData, std::string_view text); // what is hidden in it
    static bool CheckCommonApiError(int64_t clientCode);      // a code that is handled here, not by the caller

    // ---- what the content host tells
    static const std::string& ContentHost(); // the game downloads all it needs from it
    // The address of the game server, with which each way into the game begins. 0: calls can be made, 1: no answer, 2:
    // maintenance, 3: this version is too old, 4: the service has ended.
    static Routine GetServerUrl(Action<int> end);
    static Routine GetAppStoreUrl(Action<const std::string&> end); // empty when there is none

    // ---- the player's answer to a failure: true to try again
    Routine NetworkErrorCoroutine(int64_t responseCode, Action<bool> callback);
    Routine CommonApiErrorCoroutine(int64_t clientCode, Action<bool> callback);
    Routine OpenErrorDialogCoroutine(
        std::string title, std::string caption, std::string yesText, std::string noText, Action<bool> dialogCallback);
    Routine OpenMaintenanceDialogCoroutine(Action<bool> dialogCallback);
    Routine OpenAppUpdateDialogCoroutine(Action<bool> dialogCallback); // has no end
    static void OpenTitleMaintenanceDialog();
    static void OpenTitleAppUpdateDialog();

    // Take all touches of the current screen and of what lies over it, and the back key.
    static std::vector<Ref<SceneObject>> CreateSceneBlockers();
    static Ref<SceneObject> CreateSceneBlocker(const Ref<SceneObject>& targetParent, Ref<Camera> camera);
    static void DestroySceneBlockers(const std::vector<Ref<SceneObject>>& list);
    static bool IsSceneBlocked();

    void ReturnToTitle(); // after a call that was given up; of several at once, the first one leads there
    static void HangUp(); // the way to the title begins with it: all calls end as given up
    static bool HasHungUp() { return *_hasHungUp; }
    static void DestroyManager(); // with all that is known of the player and the masters; the next one can call again

    // Logs in and loads everything, for a screen that is opened without the title. Calls back when all is there.
    Routine TestLoginAndGetData(Action<> completedCallback);

    void OnCreated() override { _instance = Ref<ServerApiManager>(this); }

private:
    using Reader = Shared<ServerApiResponseBase> (*)(std::string_view json);
    struct Request {
        std::string apiName, commonKey, sessionKey, org;
        bool bEscapeDataString;
        const std::type_info* type;
        Reader read;
    };
    template <class T> static Shared<ServerApiResponseBase> Read(std::string_view json) {
        auto reply = std::make_shared<ServerApiResponse<T>>();
        reply->data = FromJson<T>(json);
        return reply;
    }
    static Shared<ServerApiData> Start(Request request);
    Routine Call(Shared<ServerApiData> apiData, Request request);
    // The reply's code; none for an answer that can't be used.
    static std::optional<int64_t> Take(ServerApiData& apiData, const HttpRequest& answer, const Request& request);
    Routine Ask(std::function<Ref<SceneObject>(Action<bool>)> open, Action<bool> dialogCallback);

    static inline PerRun<Ref<ServerApiManager>> _instance;
    static inline PerRun<std::string> _serverUrl;
    static inline PerRun<bool> _hasHungUp; // until the title stands
};

} // namespace Game
