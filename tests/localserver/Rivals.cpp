/*
 * Plays matches against the server's own opponents and measures how strong they are. Fight starts
 * one match, reads the opponent's deck from the answer and ends the match with a chosen result;
 * Bring gives the player a deck and returns its force by the same kind of formula, so that the two
 * can be compared. The tests expect earlier results to show in later opponents, so the order of
 * the fights matters. The test of the ranks needs no server and reads the numbers from the rules.
 */
#include "harness/Client.h"
#include "harness/Files.h"
#include "harness/LocalServer.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <set>
#include <sqlite3.h>

// The neighbours for whom the computer plays, in the game's own world.
struct RivalTest : testing::Test {
    static constexpr int drawn = 2; // nobody learns from it
    struct Rival {
        std::string name;
        double force; // how long his five units stand, and how hard one of them strikes
        double help;  // of those behind them: as much of the player's as he is as strong
        // The highest character_rarity among his units, 0 if the deck lists none.
        int64_t rarest;
    };

    RivalTest() {
        server.Change(R"({"debug_paths": true, "skip_tutorial": true, "now": "2019-05-10 12:00:00"})");
        client.Enter();
    }
    Rival Fight(const std::string& mode, const std::string& match, int result) {
        // Both calls come before each start, so that a long row of fights does not run out of what
        // a match costs.
        client.Ask("/debug/stone", "user_stone=1000");
        client.Ask("/user/recovery/ap", "recovery_type=1&item_id=0");
        const auto start = client.Ask("/" + mode + "/cpu/start", match + "&deck_no=1");
        // Google Test allows ASSERT only in functions that return void, so a refused start is
        // noted here and the rest still runs.
        EXPECT_EQ(start.code, "0");
        const Value deck = start["enemy_deck_list"].At(0);
        double hp = 0, attack = 0;
        int64_t rarest = 0;
        for (Value unit : deck.Find("enemy_card_list")) {
            hp += double(unit.Find("character_hp").Integer()), attack += double(unit.Find("character_atk").Integer());
            rarest =
                std::max(rarest, Kind(unit.Find("character_card_id").Integer()).Find("character_rarity").Integer());
        }
        // The result goes out as a number: 0 lost, 1 won, 2 drawn. Callers that pass true or false
        // send 1 or 0.
        client.Ask("/" + mode + "/cpu/end", "is_win=" + std::to_string(result) + "&win_reason=1");
        // Totals of 2500 and 500 give sqrt(2500 * 500 / 5) = 500. The root keeps the scale even:
        // units twice as good in both give 1000.
        return {deck.Find("quest_deck_name").Text(), std::sqrt(hp * attack / 5),
            double(deck.Find("assist_hp").Integer()), rarest};
    }
    // A deck of these units, fully grown, with one more behind them. Returns its force.
    double Bring(std::vector<int> kinds) {
        double hp = 0, attack = 0;
        for (int kind : kinds) {
            hp += double(Kind(kind).Find("character_hp_max").Integer());
            attack += double(Kind(kind).Find("character_atk_max").Integer());
        }
        // This has to come before the resizing below, while kinds still holds nothing but the
        // front units and its size is their number.
        const double force = std::sqrt(hp * attack / double(kinds.size()));
        // The list becomes three rows of five, with 0 for an empty place: {1101} turns into 1101,
        // four zeros, 1103 and nine zeros.
        kinds.resize(5);
        kinds.push_back(1103);
        kinds.resize(15);
        std::string deck = "deck_type=2&deck_no=1&leader_no=1&support_no=0";
        for (size_t i = 0; i < kinds.size(); ++i) {
            static constexpr const char* rows[] = {"", "_assist_hp", "_assist_atk"};
            // Place 0 is named user_character_card_id1, place 5 user_character_card_id_assist_hp1
            // and place 14 user_character_card_id_assist_atk5. Each filled place gets a newly
            // granted unit.
            deck += "&user_character_card_id" + std::string(rows[i / 5]) + std::to_string(i % 5 + 1) + "=" +
                    (kinds[i] ? Grant(kinds[i]) : "0");
        }
        EXPECT_EQ(client.Ask("/deck/set", deck).code, "0");
        // The experience is written straight into the state of the running server. It must follow
        // the grants, since UPDATE reaches only rows that exist; without a WHERE it raises the
        // units of earlier decks too.
        sqlite3* database = nullptr;
        sqlite3_open((folder.path / "state.db").c_str(), &database);
        EXPECT_EQ(
            sqlite3_exec(database, "UPDATE unit SET total_experience = 1000000", nullptr, nullptr, nullptr), SQLITE_OK);
        sqlite3_close(database);
        return force;
    }
    std::string Grant(int kind) { // the new unit's number
        client.Ask("/debug/charactercard", "character_card_id=" + std::to_string(kind));
        const auto reply = client.Ask("/charcard/list", "offset=0");
        const Value units = reply["charcard_list"];
        // The newest unit is taken to stand last, so the page from offset 0 has to reach the end
        // of the list.
        return units.At(units.Size() - 1).Find("user_character_card_id").Text();
    }
    Value Kind(int64_t unit) {
        // The table is fetched once and kept for the later lookups. A unit that is not on this
        // first page gives an empty Value.
        if (!_kinds.document) _kinds = client.Ask("/master/charactercard", "offset=0");
        for (Value kind : _kinds["master_character_card_list"])
            if (kind.Find("character_card_id").Integer() == unit) return kind;
        return {};
    }

    // Members are built in this order and destroyed in reverse: the server needs the folder's
    // path, the client the server's address.
    const TestFolder folder;
    LocalServer server{"build/content/host", {"--tables", "build/content/server", "--state", folder.path / "state.db"}};
    Client client{server.address};

private:
    Client::Reply _kinds;
};

TEST_F(RivalTest, AreAsStrongAsThePlayerCanBeat) {
    Bring({1101, 2101, 3101, 4101, 5101});
    std::set<std::string> names;
    const auto fight = [&](const std::string& results) {
        double help = 0;
        for (char result : results) {
            // Help is read as the match starts, so the value returned does not yet reflect the
            // last result in the string.
            const Rival rival = Fight("rewardmatch", "reward_match_id=1", result - '0');
            names.insert(rival.name);
            help = rival.help;
        }
        return help;
    };
    const double first = fight("1"), strong = fight(std::string(20, '1'));
    EXPECT_GT(strong, 1.4 * first);
    // These losses follow the 21 wins above, and the last reading has 15 of them behind it.
    EXPECT_LT(fight(std::string(16, '0')), 0.8 * strong);
    EXPECT_GT(names.size(), 8u) << "they vary";
}

TEST_F(RivalTest, AskTheSameOfEverybodyForARank) {
    const auto fight = [&](int result) {
        server.Change(R"({"dice": [4, 0]})"); // who comes, and the music
        return Fight("classmatch", "class_match_id=10002", result);
    };
    Bring({1101, 2101, 3101, 4101, 5101});
    for (int i = 0; i < 10; ++i) fight(true);
    // Ten wins lie before this reading, a loss and a far weaker deck before the next. Neither may
    // change who comes or how strong he is, so even the doubles must be equal.
    const Rival asked = fight(false);
    Bring({1103});
    const Rival again = fight(false);
    EXPECT_EQ(again.name, asked.name);
    EXPECT_EQ(again.force, asked.force);
    EXPECT_EQ(again.help, asked.help);
}

TEST(Ranks, AreNoEasierThanThoseBelow) {
    const std::string rules = ReadFile("localserver/rules.json");
    // The list is cut out from its opening bracket to the next closing one, both included, which
    // works as long as no list is nested in it.
    const size_t begin = rules.find('[', rules.find("\"promotion_force\""));
    const auto asked = Document::Parse(rules.substr(begin, rules.find(']', begin) + 1 - begin));
    ASSERT_EQ(asked->Root().Size(), 5u);
    for (size_t i = 1; i < 5; ++i) // the highest rank stands first
        EXPECT_GT(asked->Root().At(i - 1).Integer(), asked->Root().At(i).Integer()) << i;
}

// A weak deck makes matches no easier, and the strongest one is no stronger than all neighbours.
TEST_F(RivalTest, AreAMatchForAnyDeck) {
    const std::vector<int> decks[] = {{1101}, {1101, 1103}, {1101, 2101, 3101, 4101, 5101}};
    for (auto& deck : decks) {
        SCOPED_TRACE(testing::Message() << "of " << deck.size());
        const double own = Bring(deck);
        for (int i = 0; i < 5; ++i) {
            // A deck with a force of 500 must meet rivals strictly between 250 and 550.
            const double other = Fight("rewardmatch", "reward_match_id=1", drawn).force;
            EXPECT_GT(other, 0.5 * own);
            EXPECT_LT(other, 1.1 * own);
        }
    }
}

TEST_F(RivalTest, KeepToTheRulesOfACup) {
    // Each fight is won, so the limit must hold after victories too.
    for (int i = 0; i < 5; ++i) EXPECT_LE(Fight("cupmatch", "cup_match_id=3&cup_match_deliver_id=1", true).rarest, 3);
}
