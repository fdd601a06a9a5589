#include "server/api/ServerDataStore.h"
#include "framework/data/JsonUtil.h"
#include "server/requests/UserDataManager.h"

#include <unordered_map>

namespace Game {

const std::string& ServerDataStore::CommonKey() {
    return UserDataManager::GetCommonKey();
}
const std::string& ServerDataStore::SessionKey() {
    return UserDataManager::GetSessionKey();
}

// ---- one request

Routine ServerDataStore::Run(ServerRequest request, Asker ask, ServerApiCallback completedCallback, Steps steps) {
    if (request.needsLogin && !UserDataManager::Get()->isLogin()) co_return;
    for (int64_t offset = 0;;) {
        const auto call =
            ask(request.apiName, steps.pageOf ? request.query.WithFirst("offset", offset) : request.query.Text());
        co_await ServerApiManager::WaitFor(call);

        const Page page = steps.pageOf ? steps.pageOf(*call) : Page();
        const bool isStuck = page.count <= 0 && offset < page.total;
        if (isStuck) {
            bool again = false;
            const auto manager = ServerApiManager::Get();
            constexpr int64_t status = 200; // an answer came, but it can't be used
            co_await manager->NetworkErrorCoroutine(status, {this, [&again](bool retry) { again = retry; }});
            if (again) continue;
            manager->ReturnToTitle();
            throw GivenUp();
        }
        if (steps.keep) steps.keep(*call);
        if (!request.isSecret) Kesh::Log::Info("{0}", Kesh::JsonUtil::SplitJsonErrorString(call->resJsonHeader));
        offset += page.count;
        if (offset < page.total) continue;
        completedCallback(call);
        co_return;
    }
}

static PerRun<uint64_t> turns;
static PerRun<std::unordered_map<const void*, uint64_t>> newest;

uint64_t ServerDataStore::NextTurn() {
    return ++*turns;
}

bool ServerDataStore::IsNewest(const void* record, uint64_t turn) {
    uint64_t& last = (*newest)[record];
    last = std::max(last, turn);
    return last == turn;
}

Routine ServerDataStore::SendAll(std::vector<Part> parts, Action<bool> completedCallback) {
    bool answered = true;
    for (auto& part : parts) {
        answered = false;
        co_await part({this, [&answered](bool success) { answered = success; }});
        if (!answered) break;
    }
    completedCallback(answered);
}

} // namespace Game
