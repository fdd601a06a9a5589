/*
 * Sends one request, fetches a paged list page by page, and hands the last call to the callback. A
 * counter shared by all stores shows a read whether a change was answered while it waited; if so,
 * the read starts over from the first row. SendAll chains several such requests.
 */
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
    // Taken before the first call goes out: if the counter differs when a reply comes, that reply
    // may be older than the change.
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
            continue;
        }

        const Page page = steps.pageOf ? steps.pageOf(*call, offset) : Page();
        // With 45 rows in pages of 20, offset runs 0, 20, 40, and 40 + 5 ends the list. An empty
        // page before that would never move on. Without pages it is 0 of 0, which counts as last.
        const bool isStuck = page.count <= 0 && !page.IsLast();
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
        if (steps.keep) steps.keep(*call, page);
        offset += page.count;
        if (!page.IsLast()) continue;
        completedCallback(call);
        co_return;
    }
}

Routine ServerDataStore::SendAll(std::vector<Part> parts, Action<bool> completedCallback) {
    bool answered = true;
    for (auto& part : parts) {
        // False until the part calls back, so one that ends silently, as without a login, stops
        // the row too.
        answered = false;
        co_await part({this, [&answered](bool success) { answered = success; }});
        if (!answered) break;
    }
    completedCallback(answered);
}

} // namespace Game
