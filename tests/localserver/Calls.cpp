/*
 * Makes one new account and sends it through a fixed list of paths and queries, one after the
 * other, on a server whose clock stands at noon on 20 May 2019. The calls share the state of that
 * account, so the list is a script and not a set: a battle is started before it is ended, and
 * units are drawn before they are sold or put into a deck. Ask encrypts each query with the key
 * from the login. Only the reply's code is compared, not its contents.
 */
#include "localserver/ServerTest.h"

// Every call of the game, in an order in which a player could make them. Each must succeed.
TEST_F(ServerTest, AnswersEveryCall) {
    // Does not skip the tutorial, since the list below plays through it with its own calls. The
    // debug paths are switched on because the list asks for four of them. The date matters as
    // well: season 10002 ends on 21 May, so its battle can still be fought on the 20th.
    server.Change(R"({"debug_paths": true, "now": "2019-05-20 12:00:00"})");
    client.Enter();
    // Keep the order when adding a call. Units 6 to 9 are named by number, which depends on what
    // this account has received up to then: 7 is sold, 8 and 9 are used up to strengthen 6, and 6
    // then leads the deck that is set near the end. A call that uses up one of them earlier would
    // break those after it. The session refresh comes last: only Login stores a key, so if the
    // refresh were to change it, later calls would still send the old one.
    static constexpr std::pair<const char*, const char*> calls[] = {{"/user/name/change", "user_name=Kaede"},
        {"/master/setting", ""}, {"/master/article", "offset=0&portal_type=2"}, {"/master/usertitle", "offset=0"},
        {"/master/item", "offset=0"}, {"/master/skill", "offset=0"}, {"/master/skilleffect", "offset=0"},
        {"/master/skilllevelup", "offset=0"}, {"/master/charactercard", "offset=0"},
        {"/master/evolutionitem", "offset=0"}, {"/master/userlevel", ""}, {"/master/classsetting", ""},
        {"/user/info", ""}, {"/user/title/list", ""}, {"/charcard/list", "offset=0"}, {"/deck/list", ""},
        {"/user/region/change", "user_region=2"}, {"/tutorial/save", "tutorial_no=5"}, {"/gacha/list", ""},
        {"/gacha/roll", "character_gacha_id=1001&shot_type=10&cost_type=1"}, {"/deck/support", ""}, {"/quest/list", ""},
        {"/quest/start", "quest_id=1&quest_section_id=1&quest_deliver_id=0&deck_no=1"},
        {"/tutorial/save", "tutorial_no=0"}, {"/home/info", ""}, {"/user/comment/change", "user_comment=hi"},
        {"/user/title/change", "user_title_id=1"}, {"/user/passcode", ""},
        {"/quest/start", "quest_id=10001&quest_section_id=1&quest_deliver_id=0&deck_no=1"},
        {"/quest/end", "is_clear=1&complete1_clear=1&complete2_clear=1&complete3_clear=1"}, {"/classmatch/list", ""},
        {"/classmatch/info", "class_match_id=10002"}, {"/classmatch/matching", "class_match_id=10002&deck_no=1"},
        {"/classmatch/cpu/start", "class_match_id=10002&deck_no=1"}, {"/classmatch/cpu/end", "is_win=1&win_reason=1"},
        {"/classmatch/ranking", "class_match_id=10001"}, {"/classmatch/history", ""}, {"/cupmatch/list", ""},
        {"/cupmatch/info", "cup_match_id=2&cup_match_deliver_id=1"},
        {"/cupmatch/matching", "cup_match_id=2&cup_match_deliver_id=1&deck_no=1"},
        {"/cupmatch/cpu/start", "cup_match_id=2&cup_match_deliver_id=1&deck_no=1"},
        {"/cupmatch/cpu/end", "is_win=2&win_reason=3"}, {"/cupmatch/ranking", "cup_match_id=1"},
        {"/cupmatch/history", ""}, {"/rewardmatch/list", ""}, {"/rewardmatch/info", "reward_match_id=1"},
        {"/rewardmatch/matching", "reward_match_id=1&deck_no=1"},
        {"/rewardmatch/cpu/start", "reward_match_id=1&deck_no=1"}, {"/rewardmatch/cpu/end", "is_win=0&win_reason=1"},
        {"/mission/list", ""}, {"/mission/reward", "user_mission_id=1"}, {"/mission/allreward", "mission_type=2"},
        {"/achievement/list", ""}, {"/achievement/reward", "user_achievement_id=1"}, {"/achievement/allreward", ""},
        {"/present/list", "offset=0"}, {"/present/get", "present_get_all=1"},
        {"/present/history", "offset=0&count=200"}, {"/user/recovery/ap", "recovery_type=2&item_id=101"},
        {"/user/extend/charcard", ""}, {"/debug/gold", "user_gold=1000"}, {"/debug/stone", "user_stone=10"},
        {"/debug/item", "item_id=301&item_num=5"}, {"/debug/charactercard", "character_card_id=1002"},
        {"/charcard/album", "offset=0"}, {"/charcard/episode", "offset=0"},
        {"/charcard/favorite", "user_character_card_id=6"}, {"/charcard/lock", "user_character_card_id=6&is_lock=1"},
        {"/charcard/sell", "card_count=1&text_data0=7"},
        {"/charcard/strengthen/composition", "user_character_card_id=6&card_count=2&text_data0=8&text_data1=9"},
        {"/deck/name", "deck_type=2&deck_no=1&deck_name=a"}, {"/payment/age/save", "age_type=2"},
        {"/payment/age/check", "charge_article_item_id=stone_5"},
        {"/payment/android/reserve", "charge_article_item_id=stone_5"},
        {"/payment/ios/reserve", "charge_article_item_id=stone_5"},
        {"/payment/android/execute", "status=1&charge_article_item_id=stone_5&receipt=&signature=&portal_point=600"},
        {"/payment/ios/execute", "status=1&charge_article_item_id=stone_5&transaction_id=&receipt=&portal_point=600"},
        {"/deck/set",
            "deck_type=3&deck_no=2&leader_no=1&support_no=0&user_character_card_id1=6&user_character_card_id2=0"
            "&user_character_card_id3=0&user_character_card_id4=0&user_character_card_id5=0"
            "&user_character_card_id_assist_hp1=1&user_character_card_id_assist_hp2=0"
            "&user_character_card_id_assist_hp3=0&user_character_card_id_assist_hp4=0"
            "&user_character_card_id_assist_hp5=0&user_character_card_id_assist_atk1=0"
            "&user_character_card_id_assist_atk2=0&user_character_card_id_assist_atk3=0"
            "&user_character_card_id_assist_atk4=0&user_character_card_id_assist_atk5=0"},
        {"/charcard/list", "offset=0"}, {"/user/session/refresh", ""}};
    // Goes on after a failure, so one run shows each call that is refused. A failure early in the
    // list can bring others with it, so look at the first one first.
    for (auto& [path, query] : calls) EXPECT_EQ(client.Ask(path, query).code, "0") << path << " " << query;
}
