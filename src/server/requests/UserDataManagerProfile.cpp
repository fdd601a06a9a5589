/*
 * Loads the player's profile and changes single parts of it. After a change the handler copies the
 * value from the reply, not the one that was asked for, so the device shows what the server really
 * kept. The name lives in userLoginData and the rest in userInfoData, and RequestUserInfo
 * refreshes both.
 */
#include "framework/log/Log.h"
#include "server/player/ProfileResponses.h"
#include "server/requests/UserDataManager.h"

using Kesh::Log;

namespace Game {

Routine UserDataManager::RequestUserInfo(Action<bool> completedCallback) {
    return Send<UserInfoResponse>({"/user/info"}, completedCallback, [this](auto& reply) {
        // Leaving here keeps both the old name and the old userInfoData, instead of replacing them
        // with empty data.
        if (!reply.data.user_level) return; // it tells nothing of the player
        userLoginData->userName = reply.data.user_name;
        userInfoData = std::make_shared<UserInfoData>(reply.data);
    });
}

Routine UserDataManager::RequestUserNameChange(std::string newName, ServerApiCallback completedCallback) {
    return Change<UserNameChangeResponse>(
        {.apiName = "/user/name/change", .query = {"user_name", newName}, .needsLogin = true}, completedCallback,
        [this](auto& reply) {
            // With code 103, or with no name in the reply, the old name stays. The caller learns
            // the code from the call it is given.
            if (reply.client_code != "103" && reply.data.user_name) userLoginData->userName = *reply.data.user_name;
        });
}

Routine UserDataManager::RequestUserCommentChange(std::string newComment, ServerApiCallback completedCallback) {
    return Change<UserCommentChangeResponse>(
        {.apiName = "/user/comment/change", .query = {"user_comment", newComment}, .needsLogin = true},
        completedCallback, [this](auto& reply) {
            // Set changes this one field, so the rest of the profile stays as last loaded.
            if (reply.client_code != "103" && reply.data.user_comment)
                userInfoData.Set(&UserInfoData::userComment, *reply.data.user_comment);
        });
}

// Stricter than the name and the comment: any code but 0 leaves the region alone, and the callback
// is wrapped in IfAccepted.
Routine UserDataManager::RequestUserRegionChange(int newRegion, Action<bool> completedCallback) {
    return Change<UserRegionChangeResponse>(
        {.apiName = "/user/region/change", .query = {"user_region", newRegion}, .needsLogin = true},
        IfAccepted(completedCallback), [this](auto& reply) {
            if (reply.client_code != "0")
                return Log::Info("RequestUserRegionChange 通信エラー code:{0}", reply.client_code);
            userInfoData.Set(&UserInfoData::userRegion, reply.data.user_region);
            Log::Info("RequestUserRegionChange 成功 new_user_region:{0}", reply.data.user_region);
        });
}

Routine UserDataManager::RequestUserTitleChange(int newTitleId, Action<bool> completedCallback) {
    return Change<UserTitleChangeResponse>(
        {.apiName = "/user/title/change", .query = {"user_title_id", newTitleId}, .needsLogin = true},
        completedCallback, [this](auto& reply) {
            // No code is checked here; a title id in the reply is what counts, and without one the
            // old title stays.
            if (reply.data.user_title_id) userInfoData.Set(&UserInfoData::userTitleId, *reply.data.user_title_id);
        });
}

Routine UserDataManager::RequestUserTitleList(Action<bool> completedCallback) {
    return FetchList(userTitleListData, &UserTitleListData::userTitleList, &UserTitleListResponse::user_title_list,
        {"/user/title/list"}, completedCallback);
}

} // namespace Game
