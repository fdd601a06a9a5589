#include "server/api/ServerDataStore.h"
#include "framework/data/JsonUtil.h"
#include "server/requests/UserDataManager.h"

namespace Game {

const std::string& ServerDataStore::CommonKey() {
    return UserDataManager::GetCommonKey();
}
const std::string& ServerDataStore::SessionKey() {
    return UserDataManager::GetSessionKey();
}

// ---- one request

static PerRun<uint64_t> changes; // that the server has answered

Routine ServerDataStore::Run(ServerRequest request, Asker ask, ServerApiCallback completedCallback, Steps steps) {
    if (request.needsLogin && !UserDataManager::Get()->isLogin()) co_return;
    std::vector<Shared<ServerApiData>> pages;
    uint64_t known = *changes;
    for (int64_t offset = 0;;) {
        const auto call =
            ask(request.apiName, steps.pageOf ? request.query.WithFirst("offset", offset) : request.query.Text());
        co_await ServerApiManager::WaitFor(call);
        if (request.isChange) {
            ++*changes;
        } else if (known != *changes) {
            known = *changes;
            offset = 0;
            pages.clear();
            continue;
        }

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
        if (!request.isSecret) Kesh::Log::Info("{0}", Kesh::JsonUtil::SplitJsonErrorString(call->resJsonHeader));
        pages.push_back(call);
        offset += page.count;
        if (offset < page.total) continue;
        if (steps.keep)
            for (auto& each : pages) steps.keep(*each);
        completedCallback(call);
        co_return;
    }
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
