/*
 * Carries the offers for draws, from the server's list to the one the game keeps. GachaData
 * derives from the reply's entry and adds nothing, so an offer keeps the snake_case names and
 * there is no second set of fields to keep in step.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

struct GachaListDataResponse : ServerApiResponseBase {
    int character_gacha_id = 0;
    std::string gacha_name, gacha_table_url;
    int lottery_type = 0, step_num = 0;
    std::string gacha_mount_url;
    // The cost fields come in two sets of four, with the suffixes 1 and 10.
    int cost_stone_1 = 0, cost_gold_1 = 0, cost_item_id_1 = 0, cost_item_num_1 = 0, cost_stone_10 = 0, cost_gold_10 = 0,
        cost_item_id_10 = 0, cost_item_num_10 = 0;
    std::string term_datetime;
    int term_datetime_remain = 0;
    FIELDS(ServerApiResponseBase, character_gacha_id, gacha_name, gacha_table_url, lottery_type, step_num,
        gacha_mount_url, cost_stone_1, cost_gold_1, cost_item_id_1, cost_item_num_1, cost_stone_10, cost_gold_10,
        cost_item_id_10, cost_item_num_10, term_datetime, term_datetime_remain)
};
struct GachaListResponse : ServerApiResponseBase {
    int count = 0;
    std::vector<GachaListDataResponse> gacha_list;
    FIELDS(ServerApiResponseBase, count, gacha_list)
};

struct GachaData : GachaListDataResponse {}; // one offer
struct GachaListData {
    std::vector<GachaData> gachaList;
};

} // namespace Game
