/*
 * Describes the player's status twice: as the reply carries it, with the server's names and ids as
 * text, and as the game keeps it, with numeric ids and the moment it was taken. The constructor of
 * UserInfoData leads from the one to the other. What changes with time is not updated in place;
 * the AP methods work it out from the stored values and that moment.
 */
#pragma once
#include "engine/time/Clock.h"
#include "server/api/ServerApiResponseBase.h"

namespace Game {

struct UserItemDataResponse {
    int item_id = 0, item_num = 0;
    FIELDS(NoBase, item_id, item_num)
};

struct UserInfoResponse : ServerApiResponseBase {
    std::string user_name, user_unique_name, favorite_character_card_id;
    int user_region = 0;
    std::optional<int> user_level; // missing in a reply that tells nothing of the player
    int user_experience = 0, user_experience_next = 0, user_ap_max = 0, user_ap_now = 0;
    std::string user_ap_max_term;
    float user_ap_max_remain = 0;
    int user_deck_cost = 0, user_char_card_max = 0, user_char_card_charge_add = 0, user_friend_max = 0;
    int user_title_id = 0, user_rating = 0, user_stone = 0, user_stone_charge = 0, user_stone_free = 0, user_gold = 0;
    std::string user_comment;
    int total_play_days = 0, continuation_play_days = 0, total_matching_win = 0, total_matchings = 0;
    int user_item_count = 0;
    std::vector<UserItemDataResponse> user_item_list;
    FIELDS(ServerApiResponseBase, user_name, user_unique_name, favorite_character_card_id, user_region, user_level,
        user_experience, user_experience_next, user_ap_max, user_ap_now, user_ap_max_term, user_ap_max_remain,
        user_deck_cost, user_char_card_max, user_char_card_charge_add, user_friend_max, user_title_id, user_rating,
        user_stone, user_stone_charge, user_stone_free, user_gold, user_comment, total_play_days,
        continuation_play_days, total_matching_win, total_matchings, user_item_count, user_item_list)
};

struct UserItemData {
    int itemId = 0, itemNum = 0;
    FIELDS(NoBase, itemId, itemNum)

    UserItemData() = default;
    explicit UserItemData(const UserItemDataResponse& reply) : itemId(reply.item_id), itemNum(reply.item_num) {}
};

// The player's status at the moment of the reply. AP grows back with time; GetNowAp says how many there are now.
struct UserInfoData {
    // Sent as text in the reply, kept as a number so that it can be compared with userCharacterId
    // of a unit.
    int64_t favoriteCharacterCardId = 0; // an owned unit
    int userRegion = 0, userLevel = 0, userExperience = 0, userExperienceNext = 0, userApMax = 0, userApNow = 0;
    std::string userApMaxTerm;
    float userApMaxRemain = 0; // seconds until AP is full
    int userDeckCost = 0, userCharacterBoxMax = 0, userCharacterBoxChargeAdd = 0, userFriendMax = 0;
    int userTitleId = 0, userRating = 0, userStoneTotal = 0, userStoneCharge = 0, userStoneFree = 0, userGold = 0;
    std::string userComment;
    int totalPlayDays = 0, continuationPlayDays = 0, totalMatchingWin = 0, totalMatchings = 0;
    std::vector<UserItemData> userItemList;
    // The AP methods subtract the seconds since this moment from userApMaxRemain, so the two must
    // be renewed together. A new remainder with an old moment would make AP seem to grow too fast.
    Clock::Time _lastUpdateTime;
    // userCharacterBoxMax, userCharacterBoxChargeAdd and userStoneTotal are left out because their
    // names do not match those in the reply; the constructor sets them by hand. A new field needs
    // one of these two ways, or it keeps its default.
    FIELDS(NoBase, favoriteCharacterCardId, userRegion, userLevel, userExperience, userExperienceNext, userApMax,
        userApNow, userApMaxTerm, userApMaxRemain, userDeckCost, userFriendMax, userTitleId, userRating,
        userStoneCharge, userStoneFree, userGold, userComment, totalPlayDays, continuationPlayDays, totalMatchingWin,
        totalMatchings, userItemList)

    UserInfoData() = default;
    explicit UserInfoData(const UserInfoResponse& reply);

    // Counts back from the full amount. With a maximum of 100, 1000 seconds to go at the reply,
    // 100 passed since and 180 seconds for a point, 900 seconds remain, 5 points are missing and
    // the result is 95. An amount at or above the maximum is returned as it is, so a surplus is
    // not cut.
    int GetNowAp() const;
    float GetRestApRecoverSec() const; // until AP is full
    int GetCharacterBoxTotal() const { return userCharacterBoxMax + userCharacterBoxChargeAdd; }
    // userExperienceNext is what is still lacking, not the size of the level: 300 gained and 100
    // lacking give 0.75. With nothing lacking the result is 1, which also avoids a division by
    // zero.
    float GetExperienceRatio() const; // of the way to the next level
    std::string GetUserTitleName() const;
    // Null if the player's list has no such item. The pointer leads into userItemList and must not
    // be kept beyond a change of that list.
    const UserItemData* GetUserItemData(int itemId) const;
};

} // namespace Game
