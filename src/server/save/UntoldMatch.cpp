#include "server/save/UntoldMatch.h"
#include "engine/storage/KeyValueStore.h"
#include "server/requests/UserDataManager.h"

namespace Game {

static constexpr const char* MatchKey = "UNTOLD_MATCH";

void UntoldMatch::Keep(MATCH_TYPE matchType, Result is_win, Reason win_reason) {
    constexpr const char* calls[] = {"/classmatch/cpu/end", "/cupmatch/cpu/end", "/rewardmatch/cpu/end"};
    const ServerApiQuery query = ServerApiQuery("is_win", int(is_win))("win_reason", int(win_reason));
    KeyValueStore::Write(MatchKey, calls[int(matchType)] + ("?" + query.Text()));
    KeyValueStore::Flush();
}

void UntoldMatch::Forget() {
    if (KeyValueStore::Read(MatchKey).empty()) return;
    KeyValueStore::Delete(MatchKey);
    KeyValueStore::Flush();
}

Routine UntoldMatch::Tell() {
    const std::string text = KeyValueStore::Read(MatchKey);
    if (text.empty()) co_return;
    const size_t end = text.find('?');
    co_await ServerApiManager::WaitFor(ServerApiManager::RequestApi<ServerApiResponseBase>(text.substr(0, end),
        UserDataManager::GetCommonKey(), UserDataManager::GetSessionKey(), text.substr(end + 1), true));
    Forget();
}

} // namespace Game
