/*
 * Lets two fighters play against a server and checks what each is told. Meet brings them together,
 * Load readies both and Begin also plays the first moves, after which damage counts. Messages
 * arrive in the order they were sent, so a dropped one is proved by the next that is heard. Next
 * with an empty list gives the command alone, with names also those members, and without arguments
 * the whole text.
 */
#include "engine/data/Format.h"
#include "harness/Fighter.h"
#include "localserver/ServerTest.h"

namespace {
struct BattleServerTest : ServerTest {
    std::unique_ptr<Fighter> one, other;

    BattleServerTest() {
        // With 300 seconds ahead allowed, the tests may name nearly any remaining time at once,
        // without waiting for it.
        server.Change(R"({"skip_tutorial": true, "now": "2019-05-20 12:00:00", "battle_seconds": {"ahead": 300}})");
        one = std::make_unique<Fighter>(server.address);
        other = std::make_unique<Fighter>(server.address);
    }
    // Both hear the same.
    void Expect(const std::string& told, std::initializer_list<const char*> members = {}) {
        EXPECT_EQ(one->Next(members), told);
        EXPECT_EQ(other->Next(members), told);
    }
    void Both(const std::string& text) {
        one->Send(text);
        other->Send(text);
    }
    void Meet() {
        one->Match();
        other->Match();
        Expect("matching"), Expect("match 0", {"player_no"});
    }
    void Load() {
        // The start comes when both have chosen and are ready; neither hears anything of the
        // other's choice.
        Both(R"({"command": "unit", "unit1": 1, "unit2": 0, "unit3": 0, "unit4": 0, "unit5": 0})");
        Both(R"({"command": "ready"})");
        Expect("start");
    }
    void Begin() {
        Meet(), Load();
        for (auto* player : {one.get(), other.get()}) {
            player->Move(R"({"command": "delay_start"})");
            Expect("json " + player->client.name, {"user_unique_name"});
        }
    }
    static std::string Damage(int damage, int cure) {
        return Format(R"({"command": "damage", "ground_id": -1, "damage": {0}, "cure": {1}, "suit_color": 0,)"
                      R"( "complete_card_num": 1, "card_hands": 0, "cutin_id": -1, "cutin_monsters": ""})",
            damage, cure);
    }
    int64_t Points(Fighter& player) { return player.client.Ask("/user/info")["user_ap_now"].Integer(); }
};
} // namespace

TEST_F(BattleServerTest, RefereesAMatch) {
    const int64_t points = Points(*one);
    one->Match();
    other->Match();
    const std::string first = one->client.name, second = other->client.name;
    const auto packet = Document::Parse(one->Next());
    const Value opponent = packet->Root();
    EXPECT_EQ(opponent.Find("user_unique_name").Text(), second);
    EXPECT_EQ(opponent.Find("enemy_card_list").Size(), 5u);
    const int64_t hp = opponent.Find("max_hp").Integer();
    EXPECT_GT(hp, 1);
    EXPECT_EQ(one->Next({"player_no"}), "match 0");
    // Skips his own opponent and match messages, or later checks would read these first.
    other->Next(), other->Next();

    // No one hears of this blow: the next message is the deck, and the sums below would not come
    // out with 5 more.
    one->Send(Damage(5, 0)); // before its time
    one->Move(R"({"command": "deck", "player_no": 0, "deck_id": 1, "card_name": "r_7_0"})");
    Expect("json " + first + R"( {"command": "deck", "player_no": 0, "deck_id": 1, "card_name": "r_7_0"})",
        {"user_unique_name", "json"});
    Load();
    // The match has cost 3 points by the time it starts.
    EXPECT_EQ(Points(*one), points - 3);
    for (auto* player : {one.get(), other.get()}) {
        player->Move(R"({"command": "delay_start"})");
        Expect("json " + player->client.name, {"user_unique_name"});
    }
    one->Move(R"({"command": "delay_start"})"); // once more than it counts

    // The server puts the sender's name in place of somebody.
    one->Send(R"({"command": "ground", "user_unique_name": "somebody", "ground_id": 2, "card_name": "b_1_6"})");
    Expect("ground " + first + " 2 b_1_6", {"user_unique_name", "ground_id", "card_name"});
    other->Move(R"({"command": "time_sync", "remain_time": 200})");
    Expect("time_sync 200", {"remain_time"});
    // More time than the 200 already told is not passed on: the damage comes next.
    one->Move(R"({"command": "time_sync", "remain_time": 250})");
    // Leaves the other 1. He heals to 3, the next blow takes him back to 1 and the last to 0,
    // which ends the match; without the cure it would be over one blow earlier.
    one->Send(Damage(int(hp) - 1, 0));
    Expect("damage " + first, {"user_unique_name"});
    other->Send(Damage(0, 2)); // heals
    Expect("damage " + second + " 2", {"user_unique_name", "cure"});
    one->Send(Damage(2, 0));
    Expect("damage");
    one->Send(Damage(1, 0));
    Expect("damage");
    EXPECT_EQ(one->Next({"get_point", "total_win"}), "result_classmatch 10 1");
    EXPECT_EQ(other->Next({"get_point", "total_win"}), "result_classmatch 0 0");
    Expect("end " + first + " 1", {"winner_unique_name", "win_reason"});
}

TEST_F(BattleServerTest, DropsWhatNoHonestClientSends) {
    Begin();
    static constexpr const char* bad[] = {"", "{", "[]", "7", "null", R"({"command": 1})", R"({"command": "win"})",
        R"({"command": "ground", "ground_id": 5, "card_name": "r_7_0"})",
        R"({"command": "ground", "ground_id": 1, "card_name": "x_7_0"})",
        R"({"command": "ground", "ground_id": "1", "card_name": "r_7_0"})", R"({"command": "damage", "damage": 10})",
        R"({"command": "json", "json": "{"})", R"({"command": "json", "json": {"command": "delay_start"}})"};
    static constexpr const char* badMoves[] = {"[]", R"({"command": "end"})",
        R"({"command": "attack", "pos": 7, "damage": 1, "attack_type": 1, "param": []})",
        R"({"command": "attack", "pos": 1, "damage": 1, "attack_type": 1, "param": ["a"]})",
        R"({"command": "combination", "attack_list": [0, 9], "damage": 1, "wait": 1})",
        R"({"command": "deck", "deck_id": 3, "card_name": "r_7_0"})", R"({"command": "time_sync", "remain_time": -1})"};
    // None of these may reach either player or end the battle. As messages keep their order,
    // damage 1 as the first thing heard proves it for the whole list, the blow of -10 included.
    for (const char* text : bad) one->Send(text);
    for (const char* text : badMoves) one->Move(text);
    one->Send(Damage(-10, 0));
    one->Send(Damage(1, 0));
    Expect("damage 1", {"damage"});
}

TEST_F(BattleServerTest, LetsNobodyInWithoutAMatchingOfHisOwn) {
    one->Match();
    const std::string place =
        one->client.Ask("/classmatch/matching", "class_match_id=10002&deck_no=1")["path_name"].Text();
    const auto secret = [](const std::string& id) {
        return R"({"battle_matching_id": ")" + id + R"(", "hp_max": "1500"})";
    };
    const std::string key = other->client.key, used = one->matching;
    // Refused are an unknown name, another's matching, an empty id, a text that is no JSON, and
    // finally the right player with an id that Match has used already.
    const std::pair<std::string, std::string> attempts[] = {{"nobody", secret(used)}, {key, secret(used)},
        {key, secret("")}, {key, "no JSON"}, {one->client.key, secret(used)}};
    for (auto& [name, text] : attempts) {
        other->Connect(place);
        other->Login(name, text);
        EXPECT_EQ(other->Next(), "closed") << name << " " << text;
    }
    // One still waits: the refused attempts have not disturbed his place.
    other->Match();
    other->Next(), other->Next();
    other->Connect(place); // the same id once more
    other->Login();
    EXPECT_EQ(other->Next(), "closed");
}

TEST_F(BattleServerTest, BelievesNoClockThatIsFarAhead) {
    server.Change(R"({"battle_seconds": {"ahead": 10, "time_up": 0.3}})");
    Begin();
    one->Send(Damage(1, 0));
    Expect("damage");
    // Too far ahead with only 10 seconds allowed, so it is not passed on. A second later 295 is
    // near enough and is.
    one->Move(R"({"command": "time_sync", "remain_time": 0})");
    one->Send(R"({"command": "timeup"})"); // he is ahead, and would win
    // Longer than the 0.3 seconds after which a lone timeup would otherwise end the battle.
    std::this_thread::sleep_for(std::chrono::seconds(1));
    one->Move(R"({"command": "time_sync", "remain_time": 295})");
    Expect("time_sync 295", {"remain_time"});
    other->Send(R"({"command": "timeup"})"); // both say so
    Expect("result_classmatch");
}

TEST_F(BattleServerTest, EndsWhatDoesNotGoOn) {
    server.Change(R"({"battle_seconds": {"opponent": 0.3, "battle": 2, "time_up": 0.3}})");
    one->Match();
    EXPECT_EQ(one->Next(), "closed"); // nobody came

    // Changes only this value; the limits of 2 and 0.3 seconds still hold for the battles below.
    server.Change(R"({"battle_seconds": {"opponent": 60}})");
    Meet();
    other->socket->Close();
    EXPECT_EQ(one->Next({}), "disconnect");
    EXPECT_EQ(one->Next(), "closed");
    EXPECT_EQ(other->Next(), "closed");

    Begin();
    other->socket->Close();
    EXPECT_EQ(one->Next({}), "result_classmatch");
    EXPECT_EQ(one->Next({"winner_unique_name", "win_reason"}), "end " + one->client.name + " 2");
    // Only the battle that had begun counts, not the meeting before it.
    EXPECT_EQ(other->client.Ask("/user/info")["total_matchings"].Integer(), 1);
    EXPECT_EQ(other->Next(), "closed");

    Begin();
    one->Send(Damage(1, 0));
    Expect("damage");
    // One has dealt 1 damage, so he wins once the 0.3 seconds are over.
    one->Send(R"({"command": "timeup"})"); // the other's never comes
    Expect("result_classmatch");
    Expect("end " + one->client.name + " 3", {"winner_unique_name", "win_reason"});

    Begin();
    Expect("result_classmatch"); // longer than any battle
    // Nobody has dealt damage, so the winner's name is empty.
    Expect("end  3", {"winner_unique_name", "win_reason"});
}
