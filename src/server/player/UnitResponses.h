/*
 * Gives the shapes of replies to actions on the player's units. Favourite and lock replies stand
 * on the common base, while those for selling, training, skill up and evolution build on
 * UserGoldResponse, so code that updates gold can treat them alike. Units that the player owns are
 * named by text ids.
 */
#pragma once
#include "server/player/UserInfoData.h"

namespace Game {

struct UserCharacterFavoriteResponse : ServerApiResponseBase {
    std::string user_character_card_id, user_character_card_id_before;
    FIELDS(ServerApiResponseBase, user_character_card_id, user_character_card_id_before)
};

struct UserCharacterLockResponse : ServerApiResponseBase {
    std::string user_character_card_id;
    int is_lock = 0;
    FIELDS(ServerApiResponseBase, user_character_card_id, is_lock)
};

// Gold after a sale, training, skill up or evolution. A refusal need not carry it; the player then keeps the old gold.
struct UserGoldResponse : ServerApiResponseBase {
    // Optional so that a missing value stays distinct from a gold of 0; a plain int would make a
    // refusal look like an empty purse.
    std::optional<int> user_gold;
    int user_gold_before = 0;
    FIELDS(ServerApiResponseBase, user_gold, user_gold_before)
};

struct UserCharacterSellResponse : UserGoldResponse {
    int card_count = 0;
    std::vector<std::string> character_card_list;
    // Names UserGoldResponse as the base, not ServerApiResponseBase, so that the gold fields are
    // part of the reply too.
    FIELDS(UserGoldResponse, card_count, character_card_list)
};

struct UserCharacterStrengthenCompositionResponse : UserGoldResponse {
    std::string user_character_card_id;
    int success_type = 0, composition_experience = 0, character_level = 0, character_card_experience = 0;
    int total_experience = 0, card_count = 0;
    std::vector<std::string> character_card_list;
    FIELDS(UserGoldResponse, user_character_card_id, success_type, composition_experience, character_level,
        character_card_experience, total_experience, card_count, character_card_list)
};

struct UserCharacterStrengthenSkillResponse : UserGoldResponse {
    std::string user_character_card_id;
    // Has a level for each of four skills, not just for one that was raised.
    int skill1_level = 0, skill2_level = 0, skill3_level = 0, skill4_level = 0, card_count = 0;
    std::vector<std::string> character_card_list;
    int item_count = 0;
    std::vector<UserItemDataResponse> item_list;
    FIELDS(UserGoldResponse, user_character_card_id, skill1_level, skill2_level, skill3_level, skill4_level, card_count,
        character_card_list, item_count, item_list)
};

struct UserCharacterStrengthenEvolutionResponse : UserGoldResponse {
    std::string user_character_card_id;
    // A number, unlike user_character_card_id: this is the unit kind, while the text id names the
    // one unit owned.
    int character_card_id = 0, item_count = 0;
    std::vector<UserItemDataResponse> item_list;
    FIELDS(UserGoldResponse, user_character_card_id, character_card_id, item_count, item_list)
};

} // namespace Game
