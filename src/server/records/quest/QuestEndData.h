/*
 * Holds the reply to a finished quest and the record made from it: experience and level before and
 * after, gold, and the rewards in separate lists.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/battle/GameSocketResults.h"
#include "server/player/ItemTypeDataResponse.h"

namespace Game {

// Adds no data to the entry type of the battle server; it only offers the reward in the form that
// the other reward lists use. The cast is needed because item_type is not an ITEM_TYPE there.
struct DeckFriendlyDataResponse : GameSocket::DeckFriendlyList {
    ItemTypeDataResponse GetItemTypeData() const { return {ITEM_TYPE(item_type), item_id, item_num}; }
};

struct QuestEndResponse : ServerApiResponseBase {
    int get_experience = 0, user_level = 0, user_experience = 0, user_level_before = 0, user_experience_before = 0;
    int user_gold = 0, quest_reward_gold = 0, first_reward_count = 0;
    std::vector<ItemTypeDataResponse> first_reward_list;
    int complete_reward_count = 0;
    std::vector<ItemTypeDataResponse> complete_reward_list;
    int clear_reward_count = 0;
    std::vector<ItemTypeDataResponse> clear_reward_list;
    int deck_friendly_count = 0;
    std::vector<DeckFriendlyDataResponse> deck_friendly_list;
    FIELDS(ServerApiResponseBase, get_experience, user_level, user_experience, user_level_before,
        user_experience_before, user_gold, quest_reward_gold, first_reward_count, first_reward_list,
        complete_reward_count, complete_reward_list, clear_reward_count, clear_reward_list, deck_friendly_count,
        deck_friendly_list)
};

struct QuestEndData {
    int getExperience = 0, userLevel = 0, userExperience = 0, userLevelBefore = 0, userExperienceBefore = 0;
    int userGold = 0, questRewardGold = 0;
    // The counts that the reply sends with these lists have no place here; take the size of each
    // vector.
    std::vector<ItemTypeDataResponse> firstRewardList, completeRewardList, clearRewardList;
    // The entries keep the reply's type, so GetItemTypeData works on them here too.
    std::vector<DeckFriendlyDataResponse> deckFriendlyList;
    FIELDS(NoBase, getExperience, userLevel, userExperience, userLevelBefore, userExperienceBefore, userGold,
        questRewardGold, firstRewardList, completeRewardList, clearRewardList, deckFriendlyList)

    QuestEndData() = default;
    explicit QuestEndData(const QuestEndResponse& reply);
};

} // namespace Game
