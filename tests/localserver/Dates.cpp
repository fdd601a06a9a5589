// When a round of the calendar begins, all that the players' file says of time moves with it.
#include "engine/crypto/Base64.h"
#include "engine/crypto/SigningKey.h"
#include "harness/Files.h"
#include "localserver/ServerTest.h"

#include <gmock/gmock.h>
#include <regex>

namespace {
// The latest moment that each column names, as "2019-05-20": in a date, a number of seconds, or any text around them.
std::map<std::string, std::string> Moments(const std::filesystem::path& file) {
    // Takes a full date, a month alone such as "2019-05", or ten digits from 1500000000 to
    // 1999999999, which as Unix time run from July 2017 to May 2033. The word boundaries keep it
    // from finding a moment inside a longer number.
    static const std::regex moment(R"(\b(20\d\d-\d\d(-\d\d)?|1[5-9]\d{8})\b)");
    std::map<std::string, std::string> latest;
    // The table names come from the file itself, so a table that is added later is searched
    // without a change here.
    for (Row& table : Rows(file, "SELECT name FROM sqlite_master WHERE type = 'table'"))
        for (const Row& row : Rows(file, "SELECT * FROM " + table["name"]))
            for (auto& [column, value] : row)
                for (std::sregex_iterator found(value.begin(), value.end(), moment), end; found != end; ++found) {
                    std::string date = found->str();
                    // A date has its hyphen at index 4, where a number of seconds has a digit:
                    // "2019-05-20" stays as it is, "1558350000" goes through SQLite to become a
                    // local date.
                    if (date[4] != '-')
                        date = Rows(file, "SELECT date(" + date + ", 'unixepoch', 'localtime') AS d")[0]["d"];
                    std::string& last = latest[table["name"] + "." + column];
                    // Text in this form sorts as time does, so the greater string is the later
                    // day. A column's entry starts empty, which is less than any date.
                    last = std::max(last, date);
                }
    return latest;
}
} // namespace

TEST(PlayersFile, TakesAllItsDatesIntoTheNextRound) {
    const TestFolder folder;
    const SigningKey store;
    WriteFile(folder.path / "key.pub", store.PublicKey());
    const auto file = folder.path / "state.db";
    LocalServer server("build/content/host", {"--state", file, "--tables", "build/content/server"});
    server.Change(R"({"skip_tutorial": true, "now": "2019-05-20 20:00:00", "store_key": ")" +
                  (folder.path / "key.pub").string() + R"("})");
    Client client(server.address);
    client.Enter();
    const std::string purchase = R"({"productId": "gloamrift.stones60", "purchaseToken": "t1"})";
    // These requests make the server write its various dates. The signature is made over the plain
    // purchase text; text and signature are encoded only afterwards.
    const std::pair<std::string, std::string> deeds[] = {{"/home/info", ""}, {"/achievement/list", ""},
        {"/mission/reward", "user_mission_id=1"},
        {"/payment/android/execute",
            "status=0&charge_article_item_id=gloamrift.stones60&receipt=" + Base64::Encode(purchase) +
                "&signature=" + Base64::Encode(store.Sign(purchase))},
        {"/cupmatch/cpu/start", "cup_match_id=2&cup_match_deliver_id=1&deck_no=1"}};
    // A request that was refused would leave its dates out of the file, and the list of columns
    // below would be short for the wrong reason.
    for (auto& [path, query] : deeds) EXPECT_EQ(client.Ask(path, query).code, "0") << path;

    std::vector<std::string> columns;
    for (auto& [column, latest] : Moments(file)) columns.push_back(column);
    // The map is sorted, so the columns come in alphabetical order. The match is exact: a new
    // column with a date in it fails here until somebody has added it.
    EXPECT_THAT(columns,
        testing::ElementsAre("account.ap_full_at", "account.battle_fee", "account.last_matching",
            "account.last_play_day", "account.last_season_news", "account.last_stamp_day", "calendar.latest_day",
            "counter.name", "goal.kind", "match.last_day", "present.updated_at", "purchase.bought_at"))
        << "what is new must move, too";
    // Goes from 20 May to 1 May of the following round, 28 days further on.
    server.Change(R"({"now": "2019-05-01 09:00:00", "days_before": 28})");
    client.Login();
    // Today's "2019-05-01" may stand, and so may a bare "2019-05", which sorts before any day of
    // that month. A date left at "2019-05-20" fails.
    for (auto& [column, latest] : Moments(file)) EXPECT_LT(latest, "2019-05-02") << column;
}

// As the game left it until 26 December 2026.
TEST(PlayersFile, MayNotSayInWhichRoundItIs) {
    const TestFolder folder;
    const auto file = folder.path / "state.db";
    LocalServer server("build/content/host", {"--state", file, "--tables", "build/content/server"});
    // 2772 is 99 times 28, and the 2800 below is 100 times 28: the player goes from one round into
    // the very next.
    server.Change(R"({"skip_tutorial": true, "now": "2019-05-25 20:00:00", "days_before": 2772})");
    Client client(server.address);
    client.Enter();
    client.Ask("/classmatch/cpu/start", "class_match_id=10003&deck_no=1");
    client.Ask("/classmatch/cpu/end", "is_win=1&win_reason=1");
    // Takes the number of the round out of the file behind the server's back, so that it has to do
    // without it when the date changes.
    Rows(file, "UPDATE calendar SET days_before = NULL");
    server.Change(R"({"now": "2019-05-01 09:00:00", "days_before": 2800})");
    client.Login();
    EXPECT_EQ(client.Ask("/user/info")["total_play_days"].Integer(), 2);
    const auto seasons = client.Ask("/classmatch/history")["classmatch_history_list"];
    ASSERT_EQ(seasons.Size(), 1u);
    // The season's end must have moved as well: it is now the last second before the new round's 1
    // May.
    EXPECT_EQ(seasons.At(0).Find("term_date").Text(), "2019-04-30 23:59:59");
}

TEST(PlayersFile, MayKnowSeasonsThatTheGameHasNoMore) {
    const TestFolder folder;
    const std::string file = folder.path / "state.db";
    Client client;
    const auto records = [&client] {
        const auto reply = client.Ask("/classmatch/history");
        EXPECT_EQ(reply.code, "0");
        return reply["classmatch_history_list"].Size();
    };
    {
        // This server lives only in the inner block, so it is gone before another one opens the
        // same file.
        LocalServer server("build/content/host", {"--state", file, "--tables", "build/content/server"});
        client.address = server.address;
        server.Change(R"({"skip_tutorial": true, "now": "2019-05-28 12:00:00"})");
        client.Enter();
        client.Ask("/classmatch/cpu/start", "class_match_id=10003&deck_no=1");
        client.Ask("/classmatch/cpu/end", "is_win=1&win_reason=1");
        // This second battle is left open on purpose: its end is told to a server that has other
        // tables.
        client.Ask("/classmatch/cpu/start", "class_match_id=10003&deck_no=1");
        server.Change(R"({"now": "2019-05-01 12:00:00", "days_before": 28})");
        EXPECT_EQ(records(), 1u);
    }
    LocalServer server("build/content/host", {"--state", file}); // with other tables
    // The client keeps its account and only learns the new address, so the login below is that of
    // the same player.
    client.address = server.address;
    client.Login();
    const auto end = client.Ask("/classmatch/cpu/end", "is_win=1&win_reason=1");
    EXPECT_EQ(end.code, "0") << "nobody would get past the login";
    EXPECT_EQ(end["reward_gold"].Integer(), 0);
    EXPECT_EQ(records(), 0u);
}
