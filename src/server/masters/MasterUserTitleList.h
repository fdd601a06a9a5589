/*
 * Stores the titles by id and turns an id into a name to show. The rows of the reply go into the
 * table unchanged.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/masters/MasterTable.h"

namespace Game {

// A title that players show beside their names.
struct MasterUserTitleList {
    int user_title_id = 0;
    std::string user_title_name, user_title_explanation;
    FIELDS(NoBase, user_title_id, user_title_name, user_title_explanation)
};
struct MasterUserTitleResponse : ServerApiResponseBase {
    int total = 0, count = 0;
    std::vector<MasterUserTitleList> master_user_title_list;
    FIELDS(ServerApiResponseBase, total, count, master_user_title_list)
};
struct MasterUserTitleData {
    MasterTable<MasterUserTitleList, &MasterUserTitleList::user_title_id> userTitleList;

    // An unknown id still gives a text that can be shown: 7 without a row becomes "ID:7".
    std::string GetUserTitleName(int titleId) const {
        auto* title = userTitleList.Find(titleId);
        return title ? title->user_title_name : "ID:" + std::to_string(titleId);
    }
};

} // namespace Game
