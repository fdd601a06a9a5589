// ./play repeats four weeks of its calendar. No day comes twice, and nothing is lost between them.
#include "localserver/ServerTest.h"

#include <cstdio>
#include <map>
#include <memory>

namespace {
struct CalendarTest : testing::Test {
    LocalServer server{"build/content/host", {"--tables", "build/content/server"}};
    Client client{server.address};

    // He comes on a day of May 2019, so many rounds after the first one.
    void Come(const std::string& dayAndTime, int round = 0) {
        server.Change(R"({"skip_tutorial": true, "now": "2019-05-)" + dayAndTime + R"(:00", "days_before": )" +
                      std::to_string(28 * round) + "}");
        client.name.empty() ? client.Enter() : void(client.Login());
    }
    int64_t Presents(const std::string& title) { // before he takes them all
        client.Ask("/home/info");
        int64_t number = 0;
        for (Value present : client.Ask("/present/get", "present_get_all=1")["get_present_list"])
            number += present.Find("present_title").Text() == title;
        return number;
    }
    int64_t Info(const char* name) { return client.Ask("/user/info")[name].Integer(); }
    void Fight(const std::string& mode, const std::string& match) {
        EXPECT_EQ(client.Ask("/" + mode + "/cpu/start", match + "&deck_no=1").code, "0");
        client.Ask("/" + mode + "/cpu/end", "is_win=1&win_reason=1");
    }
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
        EXPECT_EQ(beforeThat + tomorrow, before + today + 1);
        EXPECT_EQ(beforeThat % 28, 0);
        EXPECT_TRUE(tomorrow >= 1 && tomorrow <= 28) << tomorrow;
    }
}

TEST_F(CalendarTest, HasANewDayAfterEachNight) {
    const struct {
        const char *last, *next;
        int rounds;
        int64_t newDays, inARow;
    } cases[] = {{"27 12:00", "28 12:00", 0, 1, 2}, {"28 20:00", "01 08:00", 1, 1, 2},
        {"27 12:00", "27 12:00", 1, 1, 1}, {"12 12:00", "27 12:00", 2, 1, 1}, {"05 12:00", "03 12:00", 13, 1, 1},
        {"29 00:10", "01 00:30", 1, 0, 1},  // he has played past midnight
        {"12 09:00", "11 23:00", 0, 0, 1}}; // and flown to the west
    int round = 0;
    for (auto& [last, next, rounds, newDays, inARow] : cases) {
        SCOPED_TRACE(last + std::string(" to ") + next);
        round += 3;
        Come(last, round);
        const int64_t days = Info("total_play_days");
        Presents("");
        Come(next, round += rounds);
        EXPECT_EQ(Info("total_play_days"), days + newDays);
        EXPECT_EQ(Info("continuation_play_days"), inARow);
        EXPECT_EQ(Presents("パスポート特典"), newDays);
    }
}

// The last evening, the night and the morning after it.
TEST_F(CalendarTest, PromisesNothingForTheDayAfterTheLast) {
    const std::string season = "class_match_id=10003";
    for (int match = 0; match < 10; ++match) {
        Come(std::to_string(24 + match / 2) + (match % 2 ? " 20:00" : " 10:00"));
        Fight("classmatch", season);
    }
    const auto expectEndsBy = [&](int64_t seconds) {
        for (const char* mode : {"classmatch", "cupmatch", "rewardmatch"}) {
            const auto matches = client.Ask(std::string("/") + mode + "/list")[mode + std::string("_list")];
            EXPECT_GT(matches.Size(), 0u) << mode;
            for (Value match : matches) EXPECT_LE(match.Find("term_datetime_remain").Integer(), seconds) << mode;
        }
        EXPECT_LE(Mission("対戦を10回").Find("transmission_term_remain").Integer(), seconds);
    };
    expectEndsBy(4 * 3600);
    EXPECT_EQ(Mission("対戦を10回").Find("status").Integer(), 2);
    Presents("");

    server.Change(R"({"now": "2019-05-29 00:10:00"})");
    expectEndsBy(24 * 3600);
    Fight("classmatch", season);

    Come("01 12:00", 1);
    EXPECT_EQ(Mission("対戦を10回").Find("mission_count").Integer(), 0);
    client.Ask("/home/info");
    std::map<std::string, int64_t> stones;
    for (Value present : client.Ask("/present/list", "offset=0")["present_list"])
        if (present.Find("item_type").Integer() == 9)
            stones[present.Find("present_title").Text()] += present.Find("item_num").Integer();
    EXPECT_EQ(stones["ミッション報酬"], 50 + 10) << "of the four weeks, and of the last day";
    EXPECT_EQ(stones["第三期 灯環戦 最終報酬"], 10);
}

// Each round has the same seasons.
TEST_F(CalendarTest, KeepsTheRecordsOfAllRounds) {
    for (int round = 0; round < 3; ++round) {
        Come("10 12:00", round);
        Fight("classmatch", "class_match_id=10002");
        Fight("cupmatch", "cup_match_id=2&cup_match_deliver_id=1");
    }
    Come("25 13:00", 2);
    const auto seasons = client.Ask("/classmatch/history")["classmatch_history_list"];
    const char* const ends[] = {"2019-05-21 23:59:59", "2019-04-23 23:59:59", "2019-03-26 23:59:59"};
    ASSERT_EQ(seasons.Size(), std::size(ends));
    for (size_t i = 0; i < std::size(ends); ++i) {
        EXPECT_EQ(seasons.At(i).Find("term_date").Text(), ends[i]);
        EXPECT_EQ(seasons.At(i).Find("class_match_name").Text(), "第二期 灯環戦");
    }
    EXPECT_EQ(client.Ask("/cupmatch/history")["cupmatch_history_list"].Size(), 3u);
}
