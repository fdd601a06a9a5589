#include "server/save/UntoldMatch.h"
#include "engine/storage/KeyValueStore.h"
#include "server/requests/UserDataManager.h"

namespace Game {

static constexpr const char *MatchKey = "UNTOLD_MATCH", *LeftKey = "UNTOLD_MATCH_LEFT"; // keys of the device's store

void UntoldMatch::Keep(MATCH_TYPE matchType, Result is_win, Reason win_reason, bool isLeft) {
    constexpr const char* calls[] = {"/classmatch/cpu/end", "/cupmatch/cpu/end", "/rewardmatch/cpu/end"};
    const ServerApiQuery query = ServerApiQuery("is_win", int(is_win))("win_reason", int(win_reason));
    KeyValueStore::Write(MatchKey, calls[int(matchType)] + ("?" + query.Text()));
    KeyValueStore::Write(LeftKey, isLeft ? "1" : "");
    KeyValueStore::Flush();
}

void UntoldMatch::Forget() {
    if (KeyValueStore::Read(MatchKey).empty()) return;
    KeyValueStore::Delete(MatchKey);
    KeyValueStore::Flush();
}

bool UntoldMatch::WasLeft() {
    return !KeyValueStore::Read(MatchKey).empty() && !KeyValueStore::Read(LeftKey).empty();
}

// The result waits for the next start when the server has no room for it, is in maintenance, or knows another device.
// After any other answer it is done with: the same answer would come at each start, and lead the player back to the
// title.
static bool IsSettled(const ServerApiData& call) {
    constexpr std::string_view later[] = {"110", "199", "202"};
    return call.resData && std::ranges::count(later, call.resData->client_code) == 0;
}

Routine UntoldMatch::Tell() {
    const std::string text = KeyValueStore::Read(MatchKey);
    if (text.empty()) co_return;
    const size_t end = text.find('?');
    const auto call = ServerApiManager::RequestApi<ServerApiResponseBase>(text.substr(0, end),
        UserDataManager::GetCommonKey(), UserDataManager::GetSessionKey(), text.substr(end + 1), true);
    co_await Until{[call] { return call->isDone || IsSettled(*call); }};
    if (IsSettled(*call)) Forget();
    co_await ServerApiManager::WaitFor(call);
}

} // namespace Game
