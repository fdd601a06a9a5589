#include "harness/Client.h"
#include "harness/LocalServer.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <set>

// The neighbours for whom the computer plays, in the game's own world.
struct RivalTest : testing::Test {
    struct Rival {
        std::string name;
        double force; // of his five units
        int64_t rarest;
    };

    RivalTest() {
        server.Change(R"({"debug_paths": true, "skip_tutorial": true, "now": "2019-05-10 12:00:00"})");
        client.Enter();
    }
    Rival Fight(const std::string& mode, const std::string& match, bool isWon) {
        client.Ask("/debug/stone", "user_stone=1000");
        client.Ask("/user/recovery/ap", "recovery_type=1&item_id=0");
        const auto start = client.Ask("/" + mode + "/cpu/start", match + "&deck_no=1");
        EXPECT_EQ(start.code, "0");
        const Value deck = start["enemy_deck_list"].At(0);
        double hp = 0, attack = 0;
        int64_t rarest = 0;
        for (Value unit : deck.Find("enemy_card_list")) {
            hp += double(unit.Find("character_hp").Integer()), attack += double(unit.Find("character_atk").Integer());
            rarest = std::max(rarest, Rarity(unit.Find("character_card_id").Integer()));
        }
        client.Ask("/" + mode + "/cpu/end", "is_win=" + std::to_string(isWon) + "&win_reason=1");
        return {deck.Find("quest_deck_name").Text(), std::sqrt(hp * attack), rarest};
    }
    int64_t Rarity(int64_t unit) {
        if (!_kinds.document) _kinds = client.Ask("/master/charactercard", "offset=0");
        for (Value kind : _kinds["master_character_card_list"])
            if (kind.Find("character_card_id").Integer() == unit) return kind.Find("character_rarity").Integer();
        return 0;
    }

    LocalServer server{"build/content/host", {"--tables", "build/content/server"}};
    Client client{server.address};

private:
    Client::Reply _kinds;
};

TEST_F(RivalTest, AreAsStrongAsThePlayerCanBeat) {
    const std::string match = "reward_match_id=1";
    std::set<std::string> names;
    const auto after = [&](int matches, bool isWon) {
        double force = 0;
        for (int i = 0; i < matches; ++i) {
            const Rival rival = Fight("rewardmatch", match, isWon);
            names.insert(rival.name);
            force = rival.force;
        }
        return force;
    };
    const double first = after(1, true), strong = after(20, true), weak = after(15, false);
    EXPECT_GT(strong, 1.2 * first);
    EXPECT_LT(weak, 0.8 * strong);
    EXPECT_GT(names.size(), 8u) << "they vary";
}

TEST_F(RivalTest, KeepToTheRulesOfACup) {
    for (int i = 0; i < 5; ++i) EXPECT_LE(Fight("cupmatch", "cup_match_id=3&cup_match_deliver_id=1", true).rarest, 3);
}
