#pragma once
#include "engine/core/Shared.h"
#include "server/api/ServerApiManager.h"
#include "server/api/ServerApiQuery.h"
#include "server/api/ServerWait.h"

namespace Game {

// One request of a logged-in player.
struct ServerRequest {
    const char* apiName;
    ServerApiQuery query = {};
    bool needsLogin = false; // without one nothing is sent and nobody called back
    bool isSecret = false;   // nothing of the reply gets into the log
    bool isChange = false;   // of something on the server; what only reads may be sent again
};

// How the stores of the player's and of the master data ask the game server. A request is a routine: nothing is sent
// until somebody starts it. It ends with its callback, which gets the whole call, or only true. When the player gives
// the call up, there is no callback, and all routines that wait for this one end, too.
//
// Answers may overtake each other. One that comes after a change was answered may still tell of the time before it:
// then the server is asked again, and nobody sees the old answer.
class ServerDataStore : public Component {
public:
    template <class Reply = ServerApiResponseBase, class Callback = ServerApiCallback>
    Routine Send(ServerRequest request, Callback completedCallback) {
        return Run(std::move(request), &Ask<Reply>, Answer(std::move(completedCallback)), {});
    }
    // For what costs, makes or changes something: until the answer, the player can't tap anything or go back.
    template <class Reply = ServerApiResponseBase, class Callback = ServerApiCallback, class... Keep>
    Routine Change(ServerRequest request, Callback completedCallback, Keep... keep) {
        const ServerWait wait;
        co_await Send<Reply>(Changing(std::move(request)), std::move(completedCallback), std::move(keep)...);
    }

protected:
    // For what changes something while the player goes on.
    static ServerRequest Changing(ServerRequest request) {
        request.isChange = true;
        return request;
    }

    // `keep` takes what it needs out of the reply, whatever its code.
    template <class Reply, class Callback, class Keep>
    Routine Send(ServerRequest request, Callback completedCallback, Keep keep) {
        return Run(std::move(request), &Ask<Reply>, Answer(std::move(completedCallback)),
            {.keep = [keep](ServerApiData& call, const Page&) {
                keep(static_cast<ServerApiResponse<Reply>&>(*call.resData));
            }});
    }

    // A list that comes in pages. `add` takes the rows of each into the new record, which is kept when all are there.
    template <class Reply, class Record, class Add>
    Routine SendPaged(ServerRequest request, Action<bool> completedCallback, Shared<Record>& kept,
        std::type_identity_t<Shared<Record>> record, Add add) {
        return Run(std::move(request), &Ask<Reply>, Answer(std::move(completedCallback)),
            {.keep =
                    [=, &kept](ServerApiData& call, const Page& page) {
                        if (page.IsFirst()) *record = {}; // a list that changes on its way begins anew
                        add(*record, *call.Data<Reply>());
                        if (page.IsLast()) kept = record;
                    },
                .pageOf =
                    [](const ServerApiData& call, int64_t offset) {
                        const Reply& page = *call.Data<Reply>();
                        return Page{offset, page.count, page.total};
                    }});
    }

    // One after another, up to the first that fails. The callback gets false then.
    using Part = std::function<Routine(Action<bool>)>;
    Routine SendAll(std::vector<Part> parts, Action<bool> completedCallback);

private:
    struct Page {
        int64_t offset = 0, count = 0, total = 0; // rows before it, in it, and in the whole list
        bool IsFirst() const { return offset == 0; }
        bool IsLast() const { return offset + count >= total; }
    };
    struct Steps {
        std::function<void(ServerApiData&, const Page&)> keep = nullptr;
        Page (*pageOf)(const ServerApiData&, int64_t offset) = nullptr; // none for what comes in one reply
    };
    using Asker = Shared<ServerApiData> (*)(const char* apiName, const std::string& query);

    template <class Reply> static Shared<ServerApiData> Ask(const char* apiName, const std::string& query) {
        return ServerApiManager::RequestApi<Reply>(apiName, CommonKey(), SessionKey(), query, true);
    }
    template <class Callback> static ServerApiCallback Answer(Callback callback) {
        if constexpr (std::invocable<Callback&, const Shared<ServerApiData>&>)
            return callback;
        else
            return {holdsAll, [callback](const Shared<ServerApiData>&) { callback(true); }};
    }
    static const std::string& CommonKey();
    static const std::string& SessionKey();
    Routine Run(ServerRequest request, Asker ask, ServerApiCallback completedCallback, Steps steps);
};

} // namespace Game
