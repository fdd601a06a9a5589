/*
 * Takes players through training, quests, matches, cups, rewards and changes of the calendar, and
 * compares what the server answers with what they own afterwards. ProgressTest prepares a rich
 * player at a fixed time; the plain tests start a server of their own, some of them with the
 * server's tables. The clock and the dice are set through server.Change, so results can be given
 * as exact numbers. Each step builds on the account that the steps before it have left, so their
 * order matters, and so does asking again, which stands for an answer that was lost.
 */
#include "harness/Fighter.h"
#include "harness/Files.h"
#include "localserver/ServerTest.h"

#include <map>
#include <sqlite3.h>

// Gives each test a player past the tutorial, at noon on 20 May 2019, with 1000 stones and 10000
// gold. The settings come before Enter and the debug requests, which depend on them. The gold sums
// in the tests start from these 10000.
class ProgressTest : public ServerTest {
public:
    ProgressTest() {
        server.Change(R"({"debug_paths": true, "skip_tutorial": true, "now": "2019-05-20 12:00:00"})");
        client.Enter();
        client.Ask("/debug/stone", "user_stone=1000");
        client.Ask("/debug/gold", "user_gold=10000");
    }

    std::string Grant(int kind) { // the new unit's number
        client.Ask("/debug/charactercard", "character_card_id=" + std::to_string(kind));
        Value units = (_units = client.Ask("/charcard/list", "offset=0"))["charcard_list"];
        // Takes the last entry for the new unit, so this holds only while the list ends with the
        // latest one.
        return units.At(units.Size() - 1).Find("user_character_card_id").Text();
    }

private:
    Client::Reply _units;
};

TEST_F(ProgressTest, TrainsAndEvolvesUnits) {
    const std::string unit = Grant(1001), material = Grant(1900), foreign = Grant(2900);
    server.Change(R"({"dice": [99]})"); // the best luck: twice the experience
    const std::string query = "user_character_card_id=" + unit + "&card_count=1&text_data0=";
    Client::Reply trained = client.Ask("/charcard/strengthen/composition", query + foreign);
    EXPECT_EQ(trained["success_type"].Integer(), 3);
    // 4000 doubled by the dice is 8000, and eight tenths of that are 6400.
    EXPECT_EQ(trained["composition_experience"].Integer(), 2 * 4000 * 8 / 10); // another colour gives less
    EXPECT_EQ(trained["character_level"].Integer(), 10);                       // this kind's last
    // Far less than the 6400 is kept: the experience stops at what the last level needs.
    EXPECT_EQ(trained["total_experience"].Integer(), 900);
    EXPECT_EQ(trained["user_gold"].Integer(), 10000 - 10);

    // The answer was lost: asking again gives the same and costs nothing.
    EXPECT_EQ(client.AskAgain()["total_experience"].Integer(), 900);
    EXPECT_EQ(client.Ask("/user/info")["user_gold"].Integer(), 10000 - 10);

    const std::string evolution = "user_character_card_id=" + unit;
    client.Ask("/debug/item", "item_id=301&item_num=3");
    EXPECT_EQ(client.Ask("/charcard/strengthen/evolution", evolution).code, "204"); // one item is missing
    client.Ask("/debug/item", "item_id=302&item_num=1");
    Client::Reply evolved = client.Ask("/charcard/strengthen/evolution", evolution);
    EXPECT_EQ(evolved["character_card_id"].Integer(), 1501);
    EXPECT_EQ(evolved["item_list"].At(0).Find("item_num").Integer(), 1);
    // 10000 - 10 - 200 leaves 9790, so the attempt that was refused for want of an item has cost
    // nothing.
    EXPECT_EQ(evolved["user_gold"].Integer(), 10000 - 10 - 200);

    // A locked unit may not be used up as material. This one has not been spent so far, so the
    // lock is what sets it apart.
    client.Ask("/charcard/lock", "user_character_card_id=" + material + "&is_lock=1");
    EXPECT_EQ(client.Ask("/charcard/strengthen/composition", query + material).code, "204");
}

// Others that share its steps have more levels.
TEST_F(ProgressTest, TeachesASkillUpToItsHighestLevel) {
    const std::string query = "user_character_card_id=" + Grant(1001) + "&item_count=0&card_count=1&text_data0=";
    // The first two lessons raise the skill from 1 to 3. The third has the same luck and material,
    // and must leave it there.
    for (int level : {2, 3, 3}) {
        const std::string material = Grant(1001);
        server.Change(R"({"dice": [0]})");
        EXPECT_EQ(client.Ask("/charcard/strengthen/skill", query + material)["skill1_level"].Integer(), level);
    }
}

TEST_F(ProgressTest, OpensQuestsOneAfterTheOther) {
    // Joins the status of each section into one text, a digit for each, so that a single
    // comparison shows the whole area.
    auto states = [&] {
        std::string text;
        Client::Reply quests = client.Ask("/quest/list");
        for (Value section : quests["main_quest_list"].At(1).Find("section_list"))
            text += section.Find("status").Text();
        return text;
    };
    // Fights the first section each time, with two conditions met and the third as given. The
    // answer holds the count of first rewards, then that of rewards for completing all conditions.
    auto win = [&](const std::string& third) {
        EXPECT_EQ(
            client.Ask("/quest/start", "quest_id=10001&quest_section_id=1&quest_deliver_id=0&deck_no=1").code, "0");
        Client::Reply end =
            client.Ask("/quest/end", "is_clear=1&complete1_clear=1&complete2_clear=1&complete3_clear=" + third);
        return end["first_reward_count"].Text() + " " + end["complete_reward_count"].Text();
    };
    EXPECT_EQ(states(), "100");
    // The second section still stands at 0, so it can't be started.
    EXPECT_EQ(client.Ask("/quest/start", "quest_id=10001&quest_section_id=2&quest_deliver_id=0&deck_no=1").code, "204");
    EXPECT_EQ(win("0"), "1 0");
    // One win is enough to open the next section, even with a condition unmet: the first digit
    // goes from 1 to 3 and the second from 0 to 1.
    EXPECT_EQ(states(), "310");
    EXPECT_EQ(win("1"), "0 1"); // the three conditions may be met in different battles
    // Both rewards have been paid by now, and a further win brings neither.
    EXPECT_EQ(win("1"), "0 0");

    const auto events = [this] { return client.Ask("/quest/list")["event_count"].Integer(); };
    EXPECT_EQ(events(), 1);
    server.Change(R"({"now": "2029-01-01 00:00:00"})"); // when it ends
    EXPECT_EQ(events(), 0);
}

// A player who logs in again right after he has paid for a battle has never seen it: its first answer was lost.
TEST_F(ProgressTest, GivesBackWhatNoBattleWasHadFor) {
    server.Change(R"({"greets": false})");
    client.Ask("/debug/item", "item_id=401&item_num=1");
    // Puts AP, gold, both kinds of stones and the number of each item into one text. Whatever a
    // battle takes, and whatever is not given back in full, makes two purses differ.
    const auto purse = [this] {
        const auto user = client.Ask("/user/info");
        std::string held;
        for (const char* name : {"user_ap_now", "user_gold", "user_stone_free", "user_stone_charge"})
            held += user[name].Text() + " ";
        for (Value item : user["user_item_list"]) held += item.Find("item_num").Text() + " ";
        return held;
    };
    const auto quest = [](const std::string& area, const std::string& section) {
        return std::pair("/quest/", "quest_deliver_id=0&quest_id=" + area + "&quest_section_id=" + section);
    };
    // The cup admits one battle a day, so its repeated starts succeed only if the day's try is
    // given back along with the cost.
    const std::pair<std::string, std::string> battles[] = {quest("10001", "1"), quest("10001", "2"),
        quest("10001", "3"), quest("20001", "1"), quest("30001", "1"), {"/classmatch/cpu/", "class_match_id=10002"},
        {"/cupmatch/cpu/", "cup_match_deliver_id=1&cup_match_id=3"}}; // one a day
    for (auto& [path, query] : battles) {
        SCOPED_TRACE(path + " " + query);
        const std::string before = purse();
        const auto start = [&] { return client.Ask(path + "start", query + "&deck_no=1").code; };
        const auto end = [&] {
            client.Ask(
                path + "end", "is_win=1&win_reason=1&is_clear=1&complete1_clear=0&complete2_clear=0&complete3_clear=0");
        };
        // Done twice, because giving back must leave the player able to start, pay and be repaid
        // once more.
        for (int i = 0; i < 2; ++i) {
            EXPECT_EQ(start(), "0");
            // Without this check, a battle that is free would pass the comparison after the login
            // without showing anything.
            EXPECT_NE(purse(), before);
            client.Login();
            EXPECT_EQ(purse(), before);
        }
        // The cost has been returned, but the game may still tell how the battle ended. That must
        // be accepted without a reward.
        end();
        EXPECT_EQ(purse(), before) << "a battle that cost nothing gives nothing";

        // Now the battle is ended before the login, so the cost must not come back.
        EXPECT_EQ(start(), "0");
        end();
        const std::string after = purse();
        client.Login();
        EXPECT_EQ(purse(), after) << "it had its end";
    }

    const auto wins = [this] { return client.Ask("/classmatch/info", "class_match_id=10002")["total_win"].Integer(); };
    const int64_t won = wins();
    // The login gives the cost back here, too, yet the win that is told afterwards still has to
    // count.
    client.Ask("/classmatch/cpu/start", "class_match_id=10002&deck_no=1");
    client.Login();
    client.Ask("/classmatch/cpu/end", "is_win=1&win_reason=1");
    EXPECT_EQ(wins(), won + 1) << "the first that he tells is how it ended";

    const auto stones = [this] { return client.Ask("/user/info")["user_stone"].Integer(); };
    const int64_t before = stones();
    client.Ask("/quest/start", quest("30001", "1").second + "&deck_no=1");
    // Three minutes have passed since the start. Above, the login came at once and the cost was
    // returned; here the stone stays spent.
    server.Change(R"({"now": "2019-05-20 12:03:00"})");
    client.Login();
    EXPECT_EQ(stones(), before - 1) << "by now he has fought";
}

// Two wins fill a group here; at its top, three wins lead up and three losses back down.
TEST_F(ProgressTest, MovesThroughTheClasses) {
    // Fights one match for each character, "1" for a win and "0" for a loss, and returns where the
    // last one left the player: class and group, points, and the results so far of the matches
    // that decide about the class.
    auto fight = [&](const std::string& results) {
        Client::Reply end;
        for (char result : results) {
            // Fills the AP before each match, so that a long row of them never fails for want of
            // it.
            client.Ask("/user/recovery/ap", "recovery_type=1&item_id=0");
            EXPECT_EQ(client.Ask("/classmatch/cpu/start", "class_match_id=10002&deck_no=1").code, "0");
            end = client.Ask("/classmatch/cpu/end", std::string("is_win=") + result + "&win_reason=1");
        }
        return end["class_rank"].Text() + end["class_group"].Text() + ":" + end["user_point"].Text() + ":" +
               end["classup_match_state"].Text();
    };
    // Reads as a walk: a win gives 10 points, a loss takes none, and the second win leads from 64
    // to 63. Six more wins are three groups, down to 60. There "1010" is kept as a series, and the
    // next loss, the third, leads back to 61. Two wins return to 60, and "1101" has the three wins
    // that lead to 54.
    static constexpr std::pair<const char*, const char*> steps[] = {{"1", "64:10:"}, {"0", "64:10:"}, {"1", "63:0:"},
        {"111111", "60:0:"}, {"1010", "60:0:1010"}, {"0", "61:0:"}, {"11", "60:0:"}, {"1101", "54:0:"}};
    for (auto& [results, standing] : steps) EXPECT_EQ(fight(results), standing) << results;
    EXPECT_EQ(client.Ask("/classmatch/info", "class_match_id=10002")["class_id"].Integer(), 2 + 5 * 3 + 4);
}

// In an earlier version of the game, a class needed more points. So a player may have 50 where 20 are enough now.
TEST(Classes, TakeAlongThePointsOfAnEarlierVersion) {
    const TestFolder folder;
    LocalServer server("build/content/host", {"--state", folder.path / "state.db"});
    server.Change(R"({"skip_tutorial": true, "now": "2019-05-20 12:00:00"})");
    Client client(server.address);
    client.Enter();
    client.Ask("/classmatch/info", "class_match_id=10002");
    sqlite3* database = nullptr;
    sqlite3_open((folder.path / "state.db").c_str(), &database);
    // An UPDATE that meets no row is also SQLITE_OK. That the points really changed shows only in
    // the values expected below.
    EXPECT_EQ(sqlite3_exec(database, "UPDATE match SET user_point = 50", nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(database);
    const auto info = client.Ask("/classmatch/info", "class_match_id=10002");
    // 50 points pay for two groups of 20, from 4 to 3 to 2, and the 10 that are left are kept.
    EXPECT_EQ(info["class_group"].Integer(), 2) << "up from 4";
    EXPECT_EQ(info["user_point"].Integer(), 10);
}

TEST_F(ProgressTest, KeepsToTheRulesOfACup) {
    // The order counts: cup 3 is entered with success first, and only then is it refused with 462,
    // because the day's try is gone.
    static constexpr std::pair<const char*, const char*> cases[] = {
        {"1", "461"}, {"2", "0"}, {"3", "0"}, {"3", "462"}, {"4", "463"}, {"5", "460"}};
    for (auto& [cup, code] : cases)
        EXPECT_EQ(
            client.Ask("/cupmatch/cpu/start", "cup_match_id=" + std::string(cup) + "&cup_match_deliver_id=1&deck_no=1")
                .code,
            code)
            << cup;
}

TEST_F(ProgressTest, LeavesInTheBoxWhatHasNoRoom) {
    client.Ask("/debug/item", "item_id=101&item_num=998"); // two more are in the box
    Client::Reply taken = client.Ask("/present/get", "present_get_all=1");
    // A present is not divided. 998 and the two in the box would be 1000, one more than fits, so
    // it stays as a whole.
    ASSERT_EQ(taken["rest_count"].Integer(), 1);
    const std::string present = taken["rest_present_list"].At(0).Find("user_present_box_id").Text();
    // Now there is room for exactly both: 997 + 2 = 999.
    client.Ask("/debug/item", "item_id=101&item_num=997");
    taken = client.Ask("/present/get", "present_get_all=0&user_present_box_id=" + present);
    EXPECT_EQ(taken["get_count"].Integer(), 1);
    EXPECT_EQ(client.Ask("/user/info")["user_item_list"].At(0).Find("item_num").Integer(), 999);
    EXPECT_EQ(client.Ask("/present/list", "offset=0")["total"].Integer(), 0);
}

// What a player has of each thing, with what waits for him: its type and number, and how many.
static std::map<std::pair<int64_t, int64_t>, int64_t> Belongings(Client& client) {
    // Counts things by type and number: 1 for units, 2 for items, 3 for gold, 4 for titles and 9
    // for stones. What is held and what lies in the present box go into the same sum, so it
    // doesn't matter which of the two a reward reaches.
    std::map<std::pair<int64_t, int64_t>, int64_t> all;
    const auto user = client.Ask("/user/info"), units = client.Ask("/charcard/list", "offset=0");
    all[{3, 0}] = user["user_gold"].Integer();
    all[{9, 0}] = user["user_stone"].Integer();
    for (Value item : user["user_item_list"])
        all[{2, item.Find("item_id").Integer()}] = item.Find("item_num").Integer();
    // Units are counted by kind, not by their own number, since a reward names only the kind.
    for (Value unit : units["charcard_list"]) ++all[{1, unit.Find("character_card_id").Integer()}];
    for (Value title : client.Ask("/user/title/list")["user_title_list"]) ++all[{4, title.Integer()}];
    // Adds to what is there already: an item may be held and wait in the box at the same time.
    for (Value present : client.Ask("/present/list", "offset=0")["present_list"])
        all[{present.Find("item_type").Integer(), present.Find("item_id").Integer()}] +=
            present.Find("item_num").Integer();
    return all;
}

TEST(Rewards, AllArriveThatAQuestNames) {
    LocalServer server("build/content/host", {"--tables", "build/content/server"});
    server.Change(R"({"debug_paths": true, "skip_tutorial": true, "greets": false})");
    // The number of places left for units before the battle that is examined: none, one, or
    // plenty. Each round has a new player.
    for (const int room : {0, 1, 50}) {
        SCOPED_TRACE(room);
        Client client{server.address};
        client.Enter();
        const auto win = [&](int section) {
            client.Ask("/quest/start",
                "quest_id=10001&quest_deliver_id=1&deck_no=1&quest_section_id=" + std::to_string(section));
            return client.Ask("/quest/end", "is_clear=1&complete1_clear=1&complete2_clear=1&complete3_clear=1");
        };
        // The first three wins open the fourth section. The two repeats use up the rise in level
        // beforehand, which would otherwise change the limits in the middle of the comparison.
        for (int section : {1, 2, 3, 1, 1}) { // the next battle brings no new level, and no new room
            const auto end = win(section), user = client.Ask("/user/info");
            if (end["user_level"].Integer() > end["user_level_before"].Integer())
                EXPECT_EQ(user["user_ap_now"].Integer(), user["user_ap_max"].Integer()) << "a new level fills the AP";
        }
        const int64_t most = client.Ask("/user/info")["user_char_card_max"].Integer();
        // Fills the list with units until just the wanted number of places is free.
        while (client.Ask("/charcard/list", "offset=0")["total"].Integer() < most - room)
            client.Ask("/debug/charactercard", "character_card_id=1004");
        // Brings gold and some items close to their limits too, so that these rewards also have to
        // go elsewhere or be lost.
        if (room == 0) {
            client.Ask("/debug/gold", "user_gold=9999998");
            for (const char* item : {"301", "201", "501"})
                client.Ask("/debug/item", std::string("item_num=999&item_id=") + item);
        }

        // Taken right before the battle, so that what the answer names is the only difference
        // allowed.
        auto expected = Belongings(client);
        server.Change(R"({"dice": [0, 0, 0, 0, 0, 0, 0, 0, 0, 0]})"); // all that its opponents can drop
        const auto end = win(4);
        EXPECT_EQ(end["first_reward_list"].At(0).Find("item_type").Integer(), 1) << "a hero";
        expected[{3, 0}] += end["quest_reward_gold"].Integer();
        for (const char* list :
            {"first_reward_list", "complete_reward_list", "clear_reward_list", "deck_friendly_list"})
            for (Value reward : end[list])
                if (const int64_t number = reward.Find("item_num").Integer())
                    expected[{reward.Find("item_type").Integer(), reward.Find("item_id").Integer()}] += number;
        EXPECT_EQ(Belongings(client), expected);
        const auto presents = client.Ask("/present/list", "offset=0")["present_list"];
        const Value last = presents.At(presents.Size() - 1);
        // A present with this title lies last in the box only if there was too little room; with
        // 50 places free, the rewards went straight to the player.
        EXPECT_EQ(last.Find("present_title").Text() == "息をしない煙突", room < 50);
    }
}

// ./play repeats four weeks of its calendar.
TEST(Days, ComeAgain) {
    LocalServer server("build/content/host", {"--tables", "build/content/server"});
    Client client{server.address};
    // Asks anew each time which season is running, because the number may be another one after the
    // calendar has gone back.
    const auto season = [&] {
        const auto running = client.Ask("/classmatch/list")["classmatch_list"];
        return "class_match_id=" + running.At(0).Find("class_match_id").Text();
    };
    const auto takeLoginReward = [&] { return client.Ask("/mission/reward", "user_mission_id=1").code; };
    server.Change(R"({"skip_tutorial": true, "now": "2019-05-28 12:00:00"})");
    client.Enter();
    EXPECT_EQ(takeLoginReward(), "0");
    // The reward can be had once on a day. That makes its success in the next round a sign that a
    // new day has begun.
    EXPECT_NE(takeLoginReward(), "0");
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(client.Ask("/classmatch/cpu/start", season() + "&deck_no=1").code, "0");
        client.Ask("/classmatch/cpu/end", "is_win=1&win_reason=1");
    }
    const auto before = client.Ask("/classmatch/info", season());
    EXPECT_EQ(before["class_group"].Integer(), 2);
    EXPECT_EQ(before["user_point"].Integer(), 100);

    // The day after 28 May is 1 May again, with 28 days behind it. The login must take this for
    // the next day and not for a return to the past.
    server.Change(R"({"now": "2019-05-01 12:00:00", "days_before": 28})");
    client.Login();
    EXPECT_EQ(takeLoginReward(), "0");
    const auto after = client.Ask("/classmatch/info", season());
    EXPECT_EQ(after["class_group"].Integer(), 2) << "what he has reached stays";
    // Points and wins belong to the season and start from zero, unlike the group.
    EXPECT_EQ(after["user_point"].Integer(), 0);
    EXPECT_EQ(after["total_win"].Integer(), 0);
    // 28 May and the following 1 May are days in a row, so the count goes on instead of starting
    // over.
    EXPECT_EQ(client.Ask("/user/info")["continuation_play_days"].Integer(), 2);
    const auto presents = client.Ask("/present/list", "offset=0");
    const Value last = presents["present_list"].At(presents["present_list"].Size() - 1);
    EXPECT_EQ(last.Find("present_title").Text(), "雨の灯環戦 最終報酬") << "though it had not ended";
}

// A player wins on the first day of a cup, and comes back when the calendar repeats it. His place is that of its end:
// on both days the others have hardly any points.
TEST(Cups, EndForWhoComesBackTooLate) {
    LocalServer server("build/content/host");
    server.Change(R"({"skip_tutorial": true, "greets": false, "now": "2019-01-01 06:00:00"})");
    Client client(server.address);
    client.Enter();
    for (int match = 0; match < 5; ++match) {
        client.Ask("/cupmatch/cpu/start", "cup_match_id=2&cup_match_deliver_id=1&deck_no=1");
        // He leads after each of the five wins, which is why the lower reward below shows that the
        // place was worked out anew.
        EXPECT_EQ(client.Ask("/cupmatch/cpu/end", "is_win=1&win_reason=1")["ranking"].Integer(), 1);
    }
    const auto presents = [&] { return client.Ask("/present/list", "offset=0"); };
    const size_t before = presents()["present_list"].Size();
    // 168 days are six rounds of 28. The date is not set again, only the number of days that lie
    // before it.
    server.Change(R"({"days_before": 168})");
    // The second login is there to show that the reward is not handed out again.
    for (int i = 0; i < 2; ++i) client.Login();
    const auto after = presents();
    ASSERT_EQ(after["present_list"].Size(), before + 1) << "once";
    // The old presents fill the indices below the former size, so the new one is found right
    // there.
    const Value reward = after["present_list"].At(before);
    EXPECT_EQ(reward.Find("present_title").Text(), "満月杯 最終報酬");
    EXPECT_EQ(reward.Find("item_num").Integer(), 1000) << "not that of the first three";
}

// A call without a query looks the same each time. What the client asks next shows that it has the answer.
TEST_F(ProgressTest, GivesNothingUnheard) {
    const auto stamps = [](const Client::Reply& home) { return home["stamp_book_list"].Size(); };
    // Stands for any further request of the game, by which the server learns that its last answer
    // has arrived.
    const auto hear = [this] { EXPECT_EQ(client.Ask("/achievement/list").code, "0"); };
    const size_t first = stamps(client.Ask("/home/info"));
    // The same call again is taken for a repetition, so the stamps have to be shown once more.
    EXPECT_EQ(stamps(client.AskAgain()), first);
    client.Login(); // he has given up, and comes back
    const auto home = client.Ask("/home/info");
    EXPECT_EQ(stamps(home), first);
    hear();
    const auto later = client.Ask("/home/info");
    EXPECT_LT(stamps(later), first) << "they have been shown";
    // Repeating the answer may not put the stamps' presents into the box a second time.
    EXPECT_EQ(later["present_box_num"].Integer(), home["present_box_num"].Integer());

    const auto draw = [this] { client.Ask("/gacha/roll", "character_gacha_id=1001&shot_type=10&cost_type=1"); };
    const auto takeAll = [this] { return client.Ask("/achievement/allreward")["reward_num"].Integer(); };
    draw();
    // Counted after the draw, so that the comparison below sees only what the achievement brings.
    const int64_t units = client.Ask("/charcard/list", "offset=0")["total"].Integer();
    EXPECT_EQ(takeAll(), 1);
    EXPECT_EQ(takeAll(), 1) << "the same one";
    // Both answers named one reward, but only one unit has been added.
    EXPECT_EQ(client.Ask("/charcard/list", "offset=0")["total"].Integer(), units + 1);
    hear();
    EXPECT_EQ(takeAll(), 0);
}

TEST_F(ProgressTest, GivesBothDaysTheirStampsWhenMidnightComesBeforeHome) {
    std::vector<int64_t> presents;
    // The player logged in on 20 May and has not been home yet; now it is five seconds past
    // midnight.
    server.Change(R"({"now": "2019-05-21 00:00:05"})"); // since the login
    for (int visit = 0; visit < 3; ++visit) {
        presents.push_back(client.Ask("/home/info")["present_box_num"].Integer());
        client.Ask("/achievement/list");
    }
    EXPECT_GT(presents[1], presents[0]) << "the second day";
    // Each of the first two visits settles one day, and a third finds nothing left to give.
    EXPECT_EQ(presents[2], presents[1]);
}

TEST_F(ProgressTest, LetsNobodyWaitForLong) {
    // If the server names the computer as the opponent, the battle is also started, as the game
    // would do. Otherwise the player has only searched, and that try counts for the next one.
    const auto isAgainstComputer = [&](const std::string& mode, const std::string& match) {
        const bool isIt = client.Ask("/" + mode + "/matching", match + "&deck_no=1")["cpu_flag"].Integer() == 1;
        if (isIt) client.Ask("/" + mode + "/cpu/start", match + "&deck_no=1");
        return isIt;
    };
    EXPECT_TRUE(isAgainstComputer("classmatch", "class_match_id=10002")) << "nobody else is there";
    Client other(client.address);
    other.Enter();
    EXPECT_FALSE(isAgainstComputer("classmatch", "class_match_id=10002")) << "he may come";
    EXPECT_TRUE(isAgainstComputer("classmatch", "class_match_id=10002")) << "the second try";
    // The tries in the other kind of match don't count here: this is again a first one.
    EXPECT_FALSE(isAgainstComputer("rewardmatch", "reward_match_id=1"));
    // The other player now searches as well, so even the second try must not end at the computer.
    other.Ask("/rewardmatch/matching", "reward_match_id=1&deck_no=1");
    EXPECT_FALSE(isAgainstComputer("rewardmatch", "reward_match_id=1")) << "he is waiting";
    // Six minutes later, his search is too old to wait for.
    server.Change(R"({"now": "2019-05-20 12:06:00"})");
    EXPECT_TRUE(isAgainstComputer("rewardmatch", "reward_match_id=1")) << "he has not been heard of for five minutes";
}

// A search that was broken off is none: two who look for each other must meet.
TEST_F(ProgressTest, CountsOnlyWholeSearches) {
    Fighter one(server.address), other(server.address);
    // Time for the server to notice what the socket did. It is also how long a search lasts before
    // it is broken off.
    const auto wait = [] { std::this_thread::sleep_for(std::chrono::milliseconds(300)); };
    const auto search = [&] {
        one.Match();
        wait();
        one.socket->Close();
        wait(); // the server hears of it, too
    };
    const auto meetsComputer = [&] {
        return one.client.Ask("/classmatch/matching", "class_match_id=10002&deck_no=1")["cpu_flag"].Integer() == 1;
    };
    search();
    EXPECT_FALSE(meetsComputer());
    // A whole search now takes 0.1 seconds, so the same 300 milliseconds that were too short
    // before are more than enough.
    server.Change(R"({"battle_seconds": {"search": 0.1}})");
    search();
    EXPECT_TRUE(meetsComputer());
}

TEST_F(ProgressTest, EndsSeasonsForThoseWhoFoughtThere) {
    server.Change(R"({"greets": false, "now": "2019-01-20 12:00:00"})"); // no other presents
    client.Ask("/classmatch/cpu/start", "class_match_id=10001&deck_no=1");
    // A loss will do: having fought in the season is what counts, not having won.
    client.Ask("/classmatch/cpu/end", "is_win=0&win_reason=1");
    const int64_t presents = client.Ask("/present/list", "offset=0")["total"].Integer();
    server.Change(R"({"now": "2019-02-02 12:00:00"})");
    // The season has ended by now. The first visit brings its reward, and the second must not
    // bring another.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(client.Ask("/home/info").code, "0");
        EXPECT_EQ(client.Ask("/present/list", "offset=0")["total"].Integer(), presents + 1) << "once";
    }
    EXPECT_EQ(client.Ask("/classmatch/history")["classmatch_history_list"].At(0).Find("class_rank").Integer(), 6);

    // Somebody who never fought in that season has neither a record of it nor a class in its
    // ranking.
    Client other(server.address);
    other.Enter();
    EXPECT_EQ(other.Ask("/classmatch/history")["classmatch_history_count"].Integer(), 0);
    EXPECT_EQ(other.Ask("/classmatch/ranking", "class_match_id=10001")["class_rank"].Integer(), 0);
}
