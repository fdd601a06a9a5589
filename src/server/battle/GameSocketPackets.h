#pragma once
#include "engine/data/Fields.h"
#include "server/battle/GameSocket.h"

#include <algorithm>

namespace Game {

// Cut to a whole number. No battle has larger ones than this, but what comes from the other player may be anything.
inline int ToDamage(double value) {
    return int(std::clamp(value, 0.0, 10'000'000.0));
}

// What every packet of a battle begins with.
struct GameSocket::ClientDataBase {
    std::string command;
    FIELDS(NoBase, command)
};

// ---- to the battle server
struct GameSocket::LoginData : ClientDataBase {
    std::string key, data; // the session key, and LoginJsonData in the session's cipher
    FIELDS(ClientDataBase, key, data)
};
struct GameSocket::LoginJsonData {
    std::string battle_matching_id, hp_max;
    FIELDS(NoBase, battle_matching_id, hp_max)
};
struct GameSocket::SendDataInitPlayer : ClientDataBase {
    std::string player_name;
    int max_hp = 0;
    FIELDS(ClientDataBase, player_name, max_hp)
};
struct GameSocket::PacketDataUnit : ClientDataBase {
    int unit1 = 0, unit2 = 0, unit3 = 0, unit4 = 0, unit5 = 0; // their pictures
    FIELDS(ClientDataBase, unit1, unit2, unit3, unit4, unit5)
};

// ---- a card on the field, and HP that change: sent plain, and acted on when they come back with the sender's name
struct GameSocket::PacketDataGroundCard : ClientDataBase {
    int ground_id = 0;
    std::string card_name;
    FIELDS(ClientDataBase, ground_id, card_name)
};
struct GameSocket::RecvGroundCardData : ClientDataBase {
    std::string user_unique_name; // empty for the computer
    int ground_id = 0;
    std::string card_name;
    FIELDS(ClientDataBase, user_unique_name, ground_id, card_name)
};
struct GameSocket::PacketDataDamage : ClientDataBase {
    int ground_id = -1, damage = 0, cure = 0, suit_color = 0, complete_card_num = 0;
    int card_hands = 0; // the bits of DamageAttribute
    int cutin_id = -1;
    std::string cutin_monsters;
    FIELDS(ClientDataBase, ground_id, damage, cure, suit_color, complete_card_num, card_hands, cutin_id, cutin_monsters)
};
struct GameSocket::RecvDamageData : ClientDataBase {
    std::string user_unique_name;
    int ground_id = -1, damage = 0, cure = 0, suit_color = 0, complete_card_num = 0;
    int card_hands = 0;
    int cutin_id = -1;
    std::string cutin_monsters;
    FIELDS(ClientDataBase, user_unique_name, ground_id, damage, cure, suit_color, complete_card_num, card_hands,
        cutin_id, cutin_monsters)
};

// ---- moves travel inside one of these two, which tell whose they are
struct GameSocket::SendDataJson : ClientDataBase {
    std::string json;
    FIELDS(ClientDataBase, json)
};
struct GameSocket::RecvDataJson : ClientDataBase {
    std::string user_unique_name, json;
    FIELDS(ClientDataBase, user_unique_name, json)
};

struct GameSocket::SendDataTimeSync : ClientDataBase {
    int remain_time = 0;
    FIELDS(ClientDataBase, remain_time)
};
struct GameSocket::SendDataSkill : ClientDataBase {
    int player_no = 0, pos = 0, suit = 0, skill_no = 0;
    std::vector<int> skill_param;
    int skill_up = 0;
    FIELDS(ClientDataBase, player_no, pos, suit, skill_no, skill_param, skill_up)
};
struct GameSocket::SendDataAttack : ClientDataBase {
    enum class ATTACK_TYPE : int { NONE, NORMAL_ATTACK, AFTER_ATTACK, DOUBLE_ATTACK, COUNTER_ATTACK };
    int player_no = 0, pos = 0, damage = 0;
    ATTACK_TYPE attack_type = ATTACK_TYPE::NONE;
    std::vector<int> param; // per mille: what raises the attack, what lowers it
    FIELDS(ClientDataBase, player_no, pos, damage, attack_type, param)
};
struct GameSocket::SendDataAddCombination : ClientDataBase {
    int player_no = 0, pos = 0, damage = 0, effect_up = 0, effect_down = 0;
    FIELDS(ClientDataBase, player_no, pos, damage, effect_up, effect_down)
};
struct GameSocket::SendDataCombination : ClientDataBase {
    int player_no = 0;
    std::vector<int> attack_list; // the positions of the linked units
    int damage = 0;
    int wait = 0; // 1: announced; 0: it hits
    FIELDS(ClientDataBase, player_no, attack_list, damage, wait)
};
struct GameSocket::SendDataCombinationWait : ClientDataBase {
    int wait_time = 0; // milliseconds
    FIELDS(ClientDataBase, wait_time)
};
struct GameSocket::PacketDataDeckCard : ClientDataBase {
    int player_no = 0, deck_id = 0;
    std::string card_name;
    FIELDS(ClientDataBase, player_no, deck_id, card_name)
};

// ---- from the battle server
struct GameSocket::EnemyCardList {
    int character_card_id = 0; // below 1: an empty slot
    int character_level = 0, character_hp = 0, character_atk = 0;
    int skill1_level = 0, skill2_level = 0, skill3_level = 0, skill4_level = 0, friendly_level = 0;
    FIELDS(NoBase, character_card_id, character_level, character_hp, character_atk, skill1_level, skill2_level,
        skill3_level, skill4_level, friendly_level)
};
struct GameSocket::MatchingData : ClientDataBase {
    std::string user_name, user_unique_name;
    int user_region = 0, user_level = 0, user_title_id = 0, user_rating = 0;
    std::string user_comment;
    int max_hp = 0, leader_id = 0, enemy_card_count = 0; // the leader's slot counts from 1
    std::vector<EnemyCardList> enemy_card_list;
    int assist_hp = 0, assist_atk = 0, bgm_region = 0, background_region = 0;
    FIELDS(ClientDataBase, user_name, user_unique_name, user_region, user_level, user_title_id, user_rating,
        user_comment, max_hp, leader_id, enemy_card_count, enemy_card_list, assist_hp, assist_atk, bgm_region,
        background_region)
};
struct GameSocket::SendDataMatching : ClientDataBase {
    int player_no = 0;
    std::string enemy_name;
    FIELDS(ClientDataBase, player_no, enemy_name)
};
struct GameSocket::RecvEndData : ClientDataBase {
    std::string winner_unique_name; // empty for a draw
    int win_reason = 0;
    FIELDS(ClientDataBase, winner_unique_name, win_reason)
};
struct GameSocket::ErrorResponseData : ClientDataBase {
    std::string result; // "Ok" when the packet was accepted
    int code = 0;
    std::string detail_message;
    bool is_response = false;
    int cost = 0;
    FIELDS(ClientDataBase, result, code, detail_message, is_response, cost)
};

} // namespace Game
