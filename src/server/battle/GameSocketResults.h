#pragma once
#include "server/battle/GameSocketPackets.h"

#include <variant>

namespace Game {
struct QuestSendData;

struct GameSocket::ItemTypeList {
    int item_type = 0, item_id = 0, item_num = 0;
    FIELDS(NoBase, item_type, item_id, item_num)
};

// How close a unit of the deck came to the player, and the reward of a new level.
struct GameSocket::DeckFriendlyList {
    std::string user_character_card_id;
    int character_personal_id = 0;
    int friendly_level = 0, friendly_experience = 0, friendly_level_before = 0, friendly_experience_before = 0;
    int item_type = 0, item_id = 0, item_num = 0;
    FIELDS(NoBase, user_character_card_id, character_personal_id, friendly_level, friendly_experience,
        friendly_level_before, friendly_experience_before, item_type, item_id, item_num)
};

// The results of the three kinds of match. The battle server sends them as packets, and the game server sends the same
// ones as replies after a match against the computer.
template <class Base> struct MatchResult : Base {
    int get_experience = 0, user_level = 0, user_experience = 0, user_level_before = 0, user_experience_before = 0;
    int user_gold = 0, reward_gold = 0;
    int reaching_reward_count = 0;
    std::vector<GameSocket::ItemTypeList> reaching_reward_list;
    int deck_friendly_count = 0;
    std::vector<GameSocket::DeckFriendlyList> deck_friendly_list;
    FIELDS(Base, get_experience, user_level, user_experience, user_level_before, user_experience_before, user_gold,
        reward_gold, reaching_reward_count, reaching_reward_list, deck_friendly_count, deck_friendly_list)
};

template <class Base> struct ClassMatchResult : MatchResult<Base> {
    int class_id = 0, class_rank = 0, class_group = 0;
    std::string class_name;
    int get_point = 0, user_point = 0, class_point = 0;
    std::string classup_match_state; // "1" for a win, one letter a promotion match
    int ranking = 0, total_win = 0, continuation_win = 0;
    FIELDS(MatchResult<Base>, class_id, class_rank, class_group, class_name, get_point, user_point, class_point,
        classup_match_state, ranking, total_win, continuation_win)
};

template <class Base> struct CupMatchResult : MatchResult<Base> {
    int get_point = 0, user_point = 0, ranking = 0;
    int qualifier_total_win = 0, qualifier_total_lose = 0, qualifier_total_draw = 0, qualifier_continuation_win = 0;
    int finals_total_win = 0, finals_total_lose = 0, finals_total_draw = 0, finals_continuation_win = 0;
    FIELDS(MatchResult<Base>, get_point, user_point, ranking, qualifier_total_win, qualifier_total_lose,
        qualifier_total_draw, qualifier_continuation_win, finals_total_win, finals_total_lose, finals_total_draw,
        finals_continuation_win)
};

template <class Base> struct RewardMatchResult : MatchResult<Base> {
    int total_win = 0, continuation_win = 0;
    FIELDS(MatchResult<Base>, total_win, continuation_win)
};

// How well a quest was won: the seconds, the HP that were left (per mille) and the skills fired, and which of these
// were good enough.
struct GameSocket::BattleConditionData {
    int complete_condition1 = 0, complete1_clear = 0;
    int complete_condition2 = 0, complete2_clear = 0;
    int complete_condition3 = 0, complete3_clear = 0;
};

struct GameSocket::ClassResultData : ClassMatchResult<ClientDataBase> {};
struct GameSocket::CupResultData : CupMatchResult<ClientDataBase> {};
struct GameSocket::RewardResultData : RewardMatchResult<ClientDataBase> {};

// What a battle hands to the result screen.
struct GameSocket::BattleResultData {
    BattleState state = BattleState::NONE;
    Shared<BattleConditionData> battleCondition;
    std::variant<std::monostate, ClassResultData, CupResultData, RewardResultData> resultData; // of a match
    int stage_id = 1;

    // Only a quest that was won is judged.
    void SetCondition(const Shared<QuestSendData>& questData, int seconds, int lifePerMille, int skills);
};

} // namespace Game
