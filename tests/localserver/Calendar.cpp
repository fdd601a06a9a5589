// ./play repeats four weeks of its calendar. No day comes twice, and nothing is lost between them.
#include "engine/data/Format.h"
#include "localserver/ServerTest.h"

#include <cstdio>
#include <map>
#include <memory>
#include <random>
#include <set>

namespace {
// Each test gets a new fixture, and with it its own server and player. A test moves the player
// through time with Come, which logs in, or SetClock, which leaves his session alone, and then
// asks what the server made of the new day.
struct CalendarTest : testing::Test {
    // From its start on, it knows nothing of today's real date.
    LocalServer server{
        "build/content/host", {"--tables", "build/content/server", "--change", R"({"now": "2019-05-01 00:00:00"})"}};
    // Stands after the server, whose address it takes: members are built in the order of their
    // declaration.
    Client client{server.address};

    // A day of May 2019, so many rounds after the first one.
    void SetClock(const std::string& dayAndTime, int64_t round) {
        // Each round stands for 28 days before: "28 23:00" in round 41 has 1148 of them. May goes
        // on to 31, so "29" of one round and "01" of the next are the same day.
        server.Change(R"({"skip_tutorial": true, "now": "2019-05-)" + dayAndTime + R"(:00", "days_before": )" +
                      std::to_string(28 * round) + "}");
    }
    void Come(const std::string& dayAndTime, int64_t round = 0) {
        SetClock(dayAndTime, round);
        // Enter fills in the name, so the first visit makes the account and later ones log in to
        // it. The cast gives both branches the type void.
        client.name.empty() ? client.Enter() : void(client.Login());
    }
    // Counts presents by title, not the items in them: gold and stones under one title make 2.
    // Taking them empties the box, so the next call tells only what has come since.
    std::map<std::string, int64_t> Presents() { // that wait for him at home; he takes them all
        client.Ask("/home/info");
        client.Ask("/achievement/list");
        std::map<std::string, int64_t> numbers;
        for (Value present : client.Ask("/present/get", "present_get_all=1")["get_present_list"])
            ++numbers[std::string(present.Find("present_title").Text())];
        return numbers;
    }
    // A title that did not come gives 0, since the map adds it on access. With "" it only empties
    // the box before the step to be measured.
    int64_t Presents(const std::string& title) { return Presents()[title]; }
    int64_t Info(const char* name) { return client.Ask("/user/info")[name].Integer(); }
    void Fight(const std::string& mode, const std::string& match) {
        // The end names no match, because it belongs to the battle opened here. So a refused start
        // is reported at once.
        EXPECT_EQ(client.Ask("/" + mode + "/cpu/start", match + "&deck_no=1").code, "0");
        client.Ask("/" + mode + "/cpu/end", "is_win=1&win_reason=1");
    }
    // Finds the first mission whose message contains the text and hands out its document with it.
    // Without a match it throws, so the test stops with the text that was sought.
    Client::Part Mission(const std::string& text) {
        const auto missions = client.Ask("/mission/list")["mission_list"];
        for (Value mission : missions)
            if (mission.Find("mission_message").Text().find(text) != text.npos) return {mission, missions.document};
        throw std::runtime_error("no mission " + text);
    }
};

// What localserver/day says: the day of May, and the days before its round.
std::pair<int, int> DayOf(const std::string& date) {
    const std::unique_ptr<FILE, int (*)(FILE*)> output(
        popen(("localserver/day " + date + " 23:59:59").c_str(), "r"), pclose);
    int day = 0, before = 0;
    // The fixed parts of the pattern are a check too: scanning stops where the output differs, so
    // another month or time leaves fewer than 2 numbers.
    EXPECT_EQ(std::fscanf(output.get(), "2019-05-%d 23:59:59 %d", &day, &before), 2);
    return {day, before};
}
} // namespace

TEST(Calendar, CountsEachDayOnce) {
    const struct {
        const char *day, *next;
    } nights[] = {{"2026-12-29", "2026-12-30"}, {"2026-12-31", "2027-01-01"}, {"2028-02-29", "2028-03-01"},
        {"2028-12-31", "2029-01-01"}, {"2018-12-31", "2019-01-01"}};
    for (auto& [day, next] : nights) {
        SCOPED_TRACE(day);
        const auto [today, before] = DayOf(day);
        const auto [tomorrow, beforeThat] = DayOf(next);
        // The days before and the day together are a running count. From day 28 with 0 before to
        // day 1 with 28 before, that is 28 + 1 = 0 + 28 + 1.
        EXPECT_EQ(beforeThat + tomorrow, before + today + 1);
        // This also holds for a date before May 2019, as a negative multiple of 28 leaves 0 too.
        EXPECT_EQ(beforeThat % 28, 0);
        EXPECT_TRUE(tomorrow >= 1 && tomorrow <= 28) << tomorrow;
    }
}

TEST_F(CalendarTest, HasANewDayAfterEachNight) {
    const struct {
        const char *last, *next;
        int rounds;
        // The days are compared across rounds: "28" and the next round's "01" are neighbours,
        // which makes a row of 2, while "29 00:10" and the next round's "01 00:30" are one day and
        // bring nothing new.
        int64_t newDays, inARow;
    } cases[] = {{"27 12:00", "28 12:00", 0, 1, 2}, {"28 20:00", "01 08:00", 1, 1, 2},
        {"27 12:00", "27 12:00", 1, 1, 1}, {"12 12:00", "27 12:00", 2, 1, 1}, {"05 12:00", "03 12:00", 13, 1, 1},
        {"29 00:10", "01 00:30", 1, 0, 1},  // he has played past midnight
        {"12 09:00", "11 23:00", 0, 0, 1},  // and flown to the west
        {"01 09:00", "28 23:00", -1, 0, 1}, // also between two rounds
        {"12 09:00", "03 12:00", 0, 0, 1},  // his clock was wrong
        {"03 09:00", "20 12:00", -13, 0, 1}};
    int round = 0;
    for (auto& [last, next, rounds, newDays, inARow] : cases) {
        SCOPED_TRACE(last + std::string(" to ") + next);
        // Three rounds on, each case begins later than all before it, even after the one that goes
        // back from round 42 to 41. So its first visit is a new day and starts a row of 1.
        round += 3;
        Come(last, round);
        const int64_t days = Info("total_play_days");
        Presents("");
        Come(next, round += rounds);
        EXPECT_EQ(Info("total_play_days"), days + newDays);
        EXPECT_EQ(Info("continuation_play_days"), inARow);
        EXPECT_EQ(Presents("毎日のおまけ"), newDays);
    }
}

// The last evening, the night and the morning after it.
TEST_F(CalendarTest, PromisesNothingForTheDayAfterTheLast) {
    const std::string season = "class_match_id=10003";
    for (int match = 0; match < 10; ++match) {
        // Two fights a day: matches 0 and 1 fall on day 24, matches 8 and 9 on day 28. The last
        // one, at 20:00, leaves the four hours to midnight that are checked first.
        Come(std::to_string(24 + match / 2) + (match % 2 ? " 20:00" : " 10:00"));
        Fight("classmatch", season);
    }
    const auto expectEndsBy = [&](int64_t seconds) {
        for (const char* mode : {"classmatch", "cupmatch", "rewardmatch"}) {
            const auto matches = client.Ask(std::string("/") + mode + "/list")[mode + std::string("_list")];
            // An empty list would pass the loop below without a single comparison.
            EXPECT_GT(matches.Size(), 0u) << mode;
            for (Value match : matches) EXPECT_LE(match.Find("term_datetime_remain").Integer(), seconds) << mode;
        }
        EXPECT_LE(Mission("対戦を10回").Find("transmission_term_remain").Integer(), seconds);
    };
    expectEndsBy(4 * 3600);
    EXPECT_EQ(Mission("対戦を10回").Find("status").Integer(), 2);
    Presents("");

    for (const std::string now : {"28 23:59:59", "29 00:10:00"}) {
        // Sends a time with seconds, which SetClock can't, and does not log in: the player simply
        // stays up past midnight.
        server.Change(R"({"now": "2019-05-)" + now + "\"}");
        expectEndsBy(24 * 3600);
    }
    Come("01 12:00", 1); // the same day, after another start
    EXPECT_EQ(Mission("対戦を10回").Find("mission_count").Integer(), 10);
    expectEndsBy(12 * 3600);
    Fight("classmatch", season);

    Come("02 12:00", 1);
    EXPECT_EQ(Mission("対戦を10回").Find("mission_count").Integer(), 0);
    client.Ask("/home/info");
    std::map<std::string, int64_t> stones;
    // Lists the presents without taking them, and adds up their items rather than counting titles,
    // since the amount of stones matters here.
    for (Value present : client.Ask("/present/list", "offset=0")["present_list"])
        if (present.Find("item_type").Integer() == 9)
            stones[present.Find("present_title").Text()] += present.Find("item_num").Integer();
    EXPECT_EQ(stones["ミッション報酬"], 50 + 2 * 10) << "of the four weeks, and of the last two days";
    EXPECT_EQ(stones["雨の灯環戦 最終報酬"], 10);
}

// Each round has the same seasons. In the last one, the player's clock is wrong by years for a while.
TEST_F(CalendarTest, KeepsTheRecordsOfAllRounds) {
    for (int round = 0; round < 3; ++round) {
        Come("10 12:00", round);
        Fight("classmatch", "class_match_id=10002");
        Fight("cupmatch", "cup_match_id=2&cup_match_deliver_id=1");
    }
    // He fights nothing on this trip, so it must add no season. The visit after it is on day 25,
    // when the season that ends on day 21 is over in round 2 as well.
    Come("10 12:00", -40);
    Come("25 13:00", 2);
    const auto seasons = client.Ask("/classmatch/history")["classmatch_history_list"];
    // The newest comes first, and older rounds are dated back from this May: 28 days before 1 May
    // is 3 April, 56 days before it is 6 March.
    const std::pair<const char*, const char*> terms[] = {{"2019-05-01 00:00:00", "2019-05-21 23:59:59"},
        {"2019-04-03 00:00:00", "2019-04-23 23:59:59"}, {"2019-03-06 00:00:00", "2019-03-26 23:59:59"}};
    // Stops the test here, before At could reach past the end of a shorter list.
    ASSERT_EQ(seasons.Size(), std::size(terms));
    for (size_t i = 0; i < std::size(terms); ++i) {
        EXPECT_EQ(seasons.At(i).Find("start_date").Text(), terms[i].first);
        EXPECT_EQ(seasons.At(i).Find("term_date").Text(), terms[i].second);
        EXPECT_EQ(seasons.At(i).Find("class_match_name").Text(), "花の灯環戦");
    }
    EXPECT_EQ(client.Ask("/cupmatch/history")["cupmatch_history_list"].Size(), 3u);
}

TEST_F(CalendarTest, ChangesNothingInACupThatIsOver) {
    // Equal values are kept once, so a size of 1 means that both days showed the same points.
    std::set<int64_t> points; // of the best player
    for (const char* day : {"18 12:00", "21 12:00"}) {
        Come(day);
        points.insert(client.Ask("/cupmatch/ranking", "cup_match_id=1")["ranking_list"].At(0).Find("point").Integer());
    }
    EXPECT_EQ(points.size(), 1u);

    const std::string cup = "cup_match_id=2&cup_match_deliver_id=1";
    Come("24 23:50");
    Fight("cupmatch", cup);
    // This second battle begins before midnight and ends the next day. Its win must bring no
    // points, and the total stays at the 1 from the fight above.
    EXPECT_EQ(client.Ask("/cupmatch/cpu/start", cup + "&deck_no=1").code, "0");
    Come("25 12:10");
    client.Ask("/home/info"); // his place stands, and only now he goes on with that battle
    const auto end = client.Ask("/cupmatch/cpu/end", "is_win=1&win_reason=1");
    EXPECT_EQ(end["get_point"].Integer(), 0);
    EXPECT_EQ(end["finals_total_win"].Integer(), 1);
}

TEST_F(CalendarTest, BeginsADayAlsoForWhoIsStillHere) {
    Come("20 23:50");
    Presents();
    const auto loginMission = [this] { return client.Ask("/mission/reward", "user_mission_id=1").code; };
    EXPECT_EQ(loginMission(), "0");
    EXPECT_EQ(loginMission(), "204");
    // Come would log in, and the day could begin with that. Here the reward call itself has to
    // begin it.
    SetClock("21 00:10", 0);
    EXPECT_EQ(loginMission(), "0") << "whatever he does first";
    EXPECT_EQ(Presents("毎日のおまけ"), 1);
    EXPECT_EQ(Info("continuation_play_days"), 2);
    EXPECT_EQ(Info("total_play_days"), 2);
}

// After midnight, the player's screen still shows the missions of yesterday, and he takes their rewards.
TEST_F(CalendarTest, GivesAfterMidnightWhatWasEarnedBefore) {
    Come("20 23:59");
    Presents();
    SetClock("21 00:01", 0);
    // The first answer is for yesterday's mission, the second for today's, and then nothing is
    // left.
    for (const char* code : {"0", "0", "204"}) // of both days
        EXPECT_EQ(client.Ask("/mission/reward", "user_mission_id=1").code, code);
    EXPECT_EQ(Presents("ミッション報酬"), 0) << "nor does it come once more";
}

TEST_F(CalendarTest, GivesBackABattleThatBreaksOffBetweenTwoRounds) {
    Come("28 23:59");
    const int64_t before = Info("user_ap_now");
    EXPECT_EQ(client.Ask("/classmatch/cpu/start", "class_match_id=10003&deck_no=1").code, "0");
    EXPECT_LT(Info("user_ap_now"), before);
    // A minute later, with the battle never ended, the login must restore exactly the AP that its
    // start took.
    Come("01 00:00", 1);
    EXPECT_EQ(Info("user_ap_now"), before);
}

TEST_F(CalendarTest, TellsTheStoriesOfAQuestUntilItIsWonThatDay) {
    // A section tells its stories when their episode numbers are above 0, and both must agree. The
    // player is a parameter so that a second account can be asked too.
    const auto tells = [](Client& player) {
        const auto quests = player.Ask("/quest/list");
        const Value section = quests["main_quest_list"].At(1).Find("section_list").At(0);
        const bool before = section.Find("prologue_episode_id").Integer() > 0;
        EXPECT_EQ(section.Find("epilogue_episode_id").Integer() > 0, before);
        return before;
    };
    const auto fight = [this](const std::string& isWon) {
        client.Ask("/quest/start", "quest_id=10001&quest_section_id=1&quest_deliver_id=1&deck_no=1");
        client.Ask("/quest/end", "complete1_clear=0&complete2_clear=0&complete3_clear=0&is_clear=" + isWon);
    };
    const struct {
        const char* time;
        int round;
        bool isNewDay;
    } visits[] = {{"20 23:50", 0, true}, {"21 00:10", 0, true}, {"28 20:00", 0, true}, {"29 00:10", 0, true},
        {"01 08:00", 1, false}, {"20 12:00", 1, true}};
    for (auto& [time, round, isNewDay] : visits) {
        SCOPED_TRACE(time);
        Come(time, round);
        EXPECT_EQ(tells(client), isNewDay);
        fight("0");
        EXPECT_EQ(tells(client), isNewDay) << "he has lost";
        fight("1");
        EXPECT_FALSE(tells(client));
    }
    // What was won belongs to the player: on the same day, a new account still gets the stories.
    Client other(server.address);
    other.Enter();
    EXPECT_TRUE(tells(other));
}

// In the first night of a round, the player flies back to the last evening of the round before.
TEST_F(CalendarTest, EndsNoSeasonTwice) {
    const auto rewards = [this] {
        auto presents = Presents();
        return presents["花の灯環戦 最終報酬"] + presents["雨の灯環戦 最終報酬"];
    };
    Come("28 20:00");
    Fight("classmatch", "class_match_id=10003");
    Come("01 08:00", 1);
    EXPECT_EQ(rewards(), 2) << "gold and stones";
    Fight("classmatch", "class_match_id=10002");
    // Neither way may pay anything: season 10003 has already been paid, and 10002 of round 1 runs
    // until day 21.
    Come("28 20:00");
    EXPECT_EQ(rewards(), 0);
    Come("01 08:00", 1);
    EXPECT_EQ(rewards(), 0);
    Come("22 08:00", 1);
    EXPECT_EQ(rewards(), 2) << "now the other one is over";
}

// A player plays past midnight, flies to Honolulu and back, and has a wrong clock until he sets it right. Now and then
// an answer is lost. Each day that his clock reaches has its gifts once. No season ends for him again, unless he has
// fought there since.
TEST_F(CalendarTest, GivesWhatItShouldInAnyLife) {
    constexpr int64_t hour = 60, day = 24 * hour;
    // The fixed seed repeats the same life in each run, so a failing step can be found again.
    std::mt19937 random(1);
    const auto draw = [&](int64_t least, int64_t most) { return std::uniform_int_distribution(least, most)(random); };
    int64_t clock = 100 * 28 * day, latest = 0, round = 0, days = 0, inARow = 0; // his clock's minutes
    std::set<std::string> fought;
    for (int step = 0; step < 500; ++step) {
        // Of 100 events, 85 let up to 30 hours pass. An eight-hour flight across 19 hours of
        // difference sets the clock back by 11 hours, or forward by 27 on the way home.
        const int64_t event = draw(0, 99);
        if (event < 85)
            clock += draw(1, 30 * hour);
        else if (event < 90)
            clock += 8 * hour - 19 * hour; // to Honolulu
        else if (event < 95)
            clock += 8 * hour + 19 * hour; // to Tokyo
        else
            clock += draw(-40, 40) * day; // it goes wrong, or is set right
        const int64_t today = clock / day;
        // He may stay logged in past the round's end, up to index 30, which is 31 May. After that
        // there is no such day, and he has to come again in the proper round.
        const bool isHere = step > 0 && event < 25 && today - round * 28 < 31; // since the last time
        if (!isHere) round = today / 28;
        const std::string time =
            Format("{0:00} {1:00}:{2:00}", today - round * 28 + 1, clock % day / hour, clock % hour);
        SCOPED_TRACE(Format("{0}: {1} of round {2}", step, time, round));
        isHere ? SetClock(time, round) : Come(time, round);

        const bool isNew = today > latest;
        // The row has to be worked out before latest moves on, because it compares with the last
        // day counted.
        if (isNew) ++days, inARow = today == latest + 1 ? inARow + 1 : 1;
        // One day back is taken for a flight: from 100 to 99 and on to 100, nothing is new. Two
        // days back, to 98, moves latest, so 99 is new again and continues the row.
        if (isNew || today < latest - 1) latest = today;
        if (draw(0, 3) == 0) {
            server.Change(R"({"next": {"/home/info": {"status": 0}}})");
            client.Ask("/home/info");
            if (draw(0, 1)) client.Login();
        }
        auto presents = Presents();
        EXPECT_EQ(presents["毎日のおまけ"], isNew);
        // Gold and stones of a season share one title and so one entry here. The erase succeeds
        // once, and fails for a season that ends again without a new fight.
        for (auto& [title, number] : presents)
            if (title.ends_with("灯環戦 最終報酬")) EXPECT_TRUE(fought.erase(title)) << title;
        EXPECT_EQ(client.Ask("/mission/reward", "user_mission_id=1").code, isNew ? "0" : "204");
        ASSERT_EQ(Info("total_play_days"), days);
        ASSERT_EQ(Info("continuation_play_days"), inARow);

        const auto seasons = client.Ask("/classmatch/list")["classmatch_list"];
        ASSERT_EQ(seasons.Size(), 1u);
        const Value season = seasons.At(0);
        const std::string id = "class_match_id=" + season.Find("class_match_id").Text();
        if (client.Ask("/classmatch/cpu/start", id + "&deck_no=1").code != "0") continue; // no AP
        client.Ask("/classmatch/cpu/end", "is_win=1&win_reason=1");
        // Noted under the title that its final reward will have, which is what the check above
        // looks for.
        fought.insert(season.Find("class_match_name").Text() + " 最終報酬");
    }
}
