#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

// A refused change need not carry the value; the player then keeps the old one.
struct UserNameChangeResponse : ServerApiResponseBase {
    std::optional<std::string> user_name;
    FIELDS(ServerApiResponseBase, user_name)
};
struct UserCommentChangeResponse : ServerApiResponseBase {
    std::optional<std::string> user_comment;
    FIELDS(ServerApiResponseBase, user_comment)
};
struct UserTitleChangeResponse : ServerApiResponseBase {
    std::optional<int> user_title_id;
    FIELDS(ServerApiResponseBase, user_title_id)
};
struct UserRegionChangeResponse : ServerApiResponseBase {
    int user_region = 0;
    FIELDS(ServerApiResponseBase, user_region)
};

struct UserTitleListResponse : ServerApiResponseBase {
    int count = 0;
    std::vector<int> user_title_list;
    FIELDS(ServerApiResponseBase, count, user_title_list)
};
struct UserTitleListData {
    std::vector<int> userTitleList; // the titles that the player owns
};

} // namespace Game
