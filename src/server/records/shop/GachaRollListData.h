/*
 * Holds the result of a draw, once as the server sends it and once as the game keeps it. The
 * constructor makes the second from the first; the reply's count is not kept.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

struct GachaRollResponse : ServerApiResponseBase {
    int count = 0;
    std::vector<int> character_card_list;
    std::vector<std::string> user_character_card_list;
    std::vector<int> bottom_rarity_list;
    FIELDS(ServerApiResponseBase, count, character_card_list, user_character_card_list, bottom_rarity_list)
};

// The units of the last draw, in its order.
struct GachaRollListData {
    std::vector<int> characterCardList;
    // The reply sends these ids as texts; here they are 64-bit numbers.
    std::vector<int64_t> userCharacterCardList;
    std::vector<int> bottomRarityList;
    FIELDS(NoBase, characterCardList, userCharacterCardList, bottomRarityList)

    GachaRollListData() = default;
    explicit GachaRollListData(const GachaRollResponse& reply);
};

} // namespace Game
