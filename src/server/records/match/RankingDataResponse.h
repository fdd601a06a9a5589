#pragma once
#include "server/player/ItemTypeDataResponse.h"

namespace Game {

// A player's place in a ranking, with the unit that is shown there.
struct RankingDataResponse {
    int ranking = 0;
    std::string user_unique_name, user_name;
    int user_region = 0, user_level = 0, user_title_id = 0, character_card_id = 0, character_level = 0, point = 0;
    FIELDS(NoBase, ranking, user_unique_name, user_name, user_region, user_level, user_title_id, character_card_id,
        character_level, point)
};

// What the places from `ranking_upper` to `ranking_lower` get; 0 below means all the rest.
struct RankingRewardDataResponse {
    int ranking_upper = 0, ranking_lower = 0, item_count = 0;
    std::vector<ItemTypeDataResponse> item_list;
    FIELDS(NoBase, ranking_upper, ranking_lower, item_count, item_list)

    bool Has(int ranking) const { return ranking_upper <= ranking && (ranking_lower == 0 || ranking <= ranking_lower); }
};

// The reward for a number of wins.
struct ReachingRewardDataResponse {
    int win_num = 0;
    ITEM_TYPE item_type{};
    int item_id = 0, item_num = 0;
    FIELDS(NoBase, win_num, item_type, item_id, item_num)

    ItemTypeDataResponse GetItemTypeData() const { return {item_type, item_id, item_num}; }
};

// What the players of a class get at the end of a season.
struct TerminalRewardDataResponse {
    int class_id = 0;
    std::string class_name;
    int item_count = 0;
    std::vector<ItemTypeDataResponse> item_list;
    FIELDS(NoBase, class_id, class_name, item_count, item_list)
};

} // namespace Game
