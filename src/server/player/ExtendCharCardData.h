/*
 * Carries the stones and limits that the player has after extending the unit box or recovering AP.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

struct ExtendCharCardResponse : ServerApiResponseBase {
    int user_stone = 0, user_stone_charge = 0, user_stone_free = 0;
    int user_char_card_max = 0, user_char_card_charge_add = 0;
    FIELDS(ServerApiResponseBase, user_stone, user_stone_charge, user_stone_free, user_char_card_max,
        user_char_card_charge_add)
};
struct ExtendCharCardData : ExtendCharCardResponse {}; // the last extension of the unit box

// Has room for both the stones and an item with its number, so one type can describe a recovery by
// either.
struct RecoveryApResponse : ServerApiResponseBase {
    int user_stone = 0, user_stone_charge = 0, user_stone_free = 0, item_id = 0, item_num = 0;
    int user_ap_max = 0, user_ap_now = 0;
    std::string user_ap_max_term;
    int user_ap_max_remain = 0;
    FIELDS(ServerApiResponseBase, user_stone, user_stone_charge, user_stone_free, item_id, item_num, user_ap_max,
        user_ap_now, user_ap_max_term, user_ap_max_remain)
};

} // namespace Game
