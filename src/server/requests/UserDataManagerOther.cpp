/*
 * Gathers small requests that belong to no larger group: the pass code, the progress of the
 * tutorial, the episodes and some settings for developers. Apart from the episodes, they keep
 * nothing in UserDataManager and only tell the caller how it went.
 */
#include "server/requests/UserDataManager.h"

namespace Game {

// The callback also runs after a failure, then with false. When there is no reply to read, it gets
// an empty text, so the flag has to be checked before the code is shown.
Routine UserDataManager::RequestPassCode(Action<bool, const std::string&> completedCallback) {
    return Send<UserPassCodeResponse>({.apiName = "/user/passcode", .isSecret = true},
        ServerApiCallback(holdsAll, [=](const Shared<ServerApiData>& call) {
            auto* reply = call->Data<UserPassCodeResponse>();
            completedCallback(call->isSucceed, reply ? reply->pass_code : std::string());
        }));
}

Routine UserDataManager::RequestTutorialSave(int tutorial_no, Action<bool> completedCallback) {
    return Send(
        {.apiName = "/tutorial/save", .query = {"tutorial_no", tutorial_no}, .needsLogin = true}, completedCallback);
}

Routine UserDataManager::RequestEpisodeListData(Action<bool> completedCallback) {
    return FetchPages(episodeListData, &EpisodeListData::episodeList, &CharacterEpisodeResponse::charcard_episode_list,
        "/charcard/episode", completedCallback);
}

// ---- for developers

Routine UserDataManager::RequestDebugGetCharacter(int masterCharacterId, Action<bool> completedCallback) {
    return Send({"/debug/charactercard", {"character_card_id", masterCharacterId}}, completedCallback);
}
// No handler takes the reply, so the gold in userInfoData stays as it was until RequestUserInfo
// runs again.
Routine UserDataManager::RequestDebugSetGold(int gold, Action<bool> completedCallback) {
    return Send({"/debug/gold", {"user_gold", gold}}, completedCallback);
}
Routine UserDataManager::RequestDebugSetFreeStone(int stoneNum, Action<bool> completedCallback) {
    return Send({"/debug/stone", {"user_stone", stoneNum}}, completedCallback);
}
Routine UserDataManager::RequestDebugSetItem(int itemId, int itemNum, Action<bool> completedCallback) {
    return Send({"/debug/item", ServerApiQuery("item_id", itemId)("item_num", itemNum)}, completedCallback);
}

} // namespace Game
