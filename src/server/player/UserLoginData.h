/*
 * Holds what the server answers when an account is created, logs in, renews its session or asks
 * for a pass code, and the login state that the game keeps from it.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

struct UserCreateResponse : ServerApiResponseBase {
    std::string user_unique_name;
    FIELDS(ServerApiResponseBase, user_unique_name)
};

struct UserLoginResponse : ServerApiResponseBase {
    std::string key, common_key, user_name, asset_url;
    int tutorial_no = 0;
    FIELDS(ServerApiResponseBase, key, common_key, user_name, asset_url, tutorial_no)
};

struct UserSessionRefreshResponse : ServerApiResponseBase {
    // Optional, so that a reply without a key can be told from one with an empty key.
    std::optional<std::string> key;
    FIELDS(ServerApiResponseBase, key)
};

struct UserPassCodeResponse : ServerApiResponseBase { // for a move to another device
    std::string pass_code;
    FIELDS(ServerApiResponseBase, pass_code)
};

struct UserLoginData {
    std::string sessionKey, commonKey, userName, assetUrl;
    int tutorialNo = 0;

    // The session key alone decides; clearing it is enough to count as logged out.
    bool isLogin() const { return !sessionKey.empty(); }
};

} // namespace Game
