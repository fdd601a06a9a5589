#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/masters/MasterTable.h"

namespace Game {

enum class ARTICLE_TYPE : int { STONE = 1, ITEM = 2 };

// An article of the shop that is bought in the platform's store.
struct MasterArticleList {
    int charge_article_id = 0;
    ARTICLE_TYPE charge_article_type{};
    std::string charge_article_name, charge_article_explanation, charge_article_outline_explanation;
    std::string charge_article_image_url, charge_article_base_image_url;
    std::string charge_article_item_id; // the store's name for it
    int portal_point = 0;               // its price in yen
    int deliver_flag = 0;               // 0: not on sale
    std::string start_datetime, term_datetime;
    int term_datetime_remain = 0;
    int purchase_num = 0, purchase_num_limit = 0; // a limit of 0 is none
    FIELDS(NoBase, charge_article_id, charge_article_type, charge_article_name, charge_article_explanation,
        charge_article_outline_explanation, charge_article_image_url, charge_article_base_image_url,
        charge_article_item_id, portal_point, deliver_flag, start_datetime, term_datetime, term_datetime_remain,
        purchase_num, purchase_num_limit)
};
struct MasterArticleResponse : ServerApiResponseBase {
    int total = 0, count = 0;
    std::vector<MasterArticleList> master_article_list;
    FIELDS(ServerApiResponseBase, total, count, master_article_list)
};
struct MasterArticleData {
    MasterTable<MasterArticleList, &MasterArticleList::charge_article_id> articleList;
};

} // namespace Game
