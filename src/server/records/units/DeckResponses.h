#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

// A deck with its five members. Slots count from 1; 0 is none.
struct UserCharacterDeckListResponse {
    int deck_type = 0, deck_no = 0;
    std::string deck_name;
    int leader_no = 0, support_no = 0;
    std::string user_character_card_id1, user_character_card_id2, user_character_card_id3, user_character_card_id4;
    std::string user_character_card_id5;
    FIELDS(NoBase, deck_type, deck_no, deck_name, leader_no, support_no, user_character_card_id1,
        user_character_card_id2, user_character_card_id3, user_character_card_id4, user_character_card_id5)
};

// A deck's row of units that add to its HP (target 1) or ATK (target 2).
struct UserCharacterAssistDeckListResponse {
    int deck_type = 0, deck_no = 0, assist_target = 0;
    std::string user_character_card_id1, user_character_card_id2, user_character_card_id3, user_character_card_id4;
    std::string user_character_card_id5;
    FIELDS(NoBase, deck_type, deck_no, assist_target, user_character_card_id1, user_character_card_id2,
        user_character_card_id3, user_character_card_id4, user_character_card_id5)
};

struct UserDeckListResponse : ServerApiResponseBase {
    int count = 0;
    std::vector<UserCharacterDeckListResponse> deck_list;
    int assist_count = 0;
    std::vector<UserCharacterAssistDeckListResponse> assist_deck_list;
    FIELDS(ServerApiResponseBase, count, deck_list, assist_count, assist_deck_list)
};

} // namespace Game
