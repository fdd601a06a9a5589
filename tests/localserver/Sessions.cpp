/*
 * Checks what the server lets into its accounts and what it keeps of them: logins, moves to
 * another device, odd input, paged tables, and state files that are reopened or come from earlier
 * versions. The ServerTest cases send requests to a fresh server and compare the answer's code, a
 * text in which "0" means success. The LocalServerFiles cases prepare a state file with SQL or a
 * first server, then start a server on it. Some start it twice, because an upgrade must not repeat
 * its changes or gifts.
 */
#include "engine/crypto/SecureRandom.h"
#include "harness/Files.h"
#include "localserver/ServerTest.h"

#include <set>
#include <sqlite3.h>

// What the client does with an account depends on the code: 210 erases its save.
TEST_F(ServerTest, LetsOnlyTheAccountsOwnDeviceIn) {
    client.Enter();
    Client other{server.address};
    other.device = SecureRandom::Uuid();
    other.name = client.name;
    EXPECT_EQ(other.Login().code, "210");
    // A known name from a strange device gives 210, an unknown name 205. The two must stay apart,
    // as only the first may cost the client its save.
    other.name = "nobody";
    EXPECT_EQ(other.Login().code, "205");

    // The copy has the same device and name, so its login is accepted. The original learns of it
    // at its next request, which gives 202.
    Client second = client; // a newer login ends the older session
    EXPECT_EQ(second.Login().code, "0");
    EXPECT_EQ(second.Ask("/user/info").code, "0");
    EXPECT_EQ(client.Ask("/user/info").code, "202");
}

TEST_F(ServerTest, MovesAnAccountToAnotherDeviceOnce) {
    client.Enter();
    std::string code;
    // Twenty codes of 15 make 300 characters, enough for an unwanted letter to turn up if the
    // server used one.
    for (int i = 0; i < 20; i++) { // only the last one counts
        code = client.Ask("/user/passcode")["pass_code"].Text();
        ASSERT_EQ(code.size(), 15u);
        EXPECT_EQ(code.find_first_of("IlO01"), code.npos) << "who copies it by hand can mistake " << code;
    }

    Client moved{server.address};
    // Presents the same code from a new device and takes over the account name from the answer.
    const auto show = [&] {
        moved.device = SecureRandom::Uuid(); // each time that he begins anew
        const auto reply = moved.Ask("/user/create/android", "uuid=" + moved.device + "&pass_code=" + code);
        moved.name = reply["user_unique_name"].Text();
        return reply.code;
    };
    // Showing the code does not yet move the account. Until the new device logs in, the old one
    // still gets in and the code can be shown again, so a lost answer costs nobody the account.
    EXPECT_EQ(show(), "0"); // the answer is lost
    EXPECT_EQ(client.Login().code, "0") << "nobody is shut out";
    EXPECT_EQ(show(), "0");
    EXPECT_EQ(moved.name, client.name);
    // This first login completes the move: from here on the old device gets 210 and the code is
    // used up. The second login shows that the new device can come back.
    EXPECT_EQ(moved.Login().code, "0");
    EXPECT_EQ(moved.Login().code, "0");
    EXPECT_EQ(client.Login().code, "210");
    // An account that has moved must not open to a client that names no device, either.
    client.device = "";
    EXPECT_EQ(client.Login().code, "210");
    // Comes last, because show gives moved another device even when the code is refused.
    EXPECT_EQ(show(), "250");
}

TEST_F(ServerTest, LetsANewTransferCodeEndTheOlderOne) {
    client.Enter();
    const std::string code = client.Ask("/user/passcode")["pass_code"].Text();
    Client moved{server.address};
    moved.device = SecureRandom::Uuid();
    moved.name = client.name;
    EXPECT_EQ(moved.Ask("/user/create/android", "uuid=" + moved.device + "&pass_code=" + code).code, "0");
    // The other device has shown the older code but not logged in, so its claim is still open.
    // Asking for a new code cancels that claim and leaves the account where it was.
    client.Ask("/user/passcode");
    EXPECT_EQ(moved.Login().code, "210") << "somebody else had got it";
    EXPECT_EQ(client.Login().code, "0");
}

TEST_F(ServerTest, RefusesWhatNoClientSends) {
    client.Enter();
    // A missing or badly encoded parameter and a value out of range give 204. A well-formed name
    // of the wrong length, empty or with 17 characters, gives 103.
    struct {
        const char *path, *query, *code;
    } cases[] = {{"/user/name/change", "user_name=%E3%81%82%2B+%26", "0"}, {"/user/name/change", "", "204"},
        {"/user/name/change", "user_name=", "103"}, {"/user/name/change", "user_name=12345678901234567", "103"},
        {"/user/name/change", "user_name=%", "204"}, {"/user/name/change", "user_name=%FF", "204"},
        {"/user/region/change", "user_region=6", "204"}, {"/user/region/change", "user_region=1x", "204"},
        {"/user/title/change", "user_title_id=3", "204"}, {"/tutorial/save", "tutorial_no=7", "204"}};
    for (auto& [path, query, code] : cases) EXPECT_EQ(client.Ask(path, query).code, code) << path << " " << query;
    // The first case alone was accepted, and the refused ones must not have touched its name.
    // Percent codes are decoded but a plain plus stays a plus: %2B, + and %26 become ++&.
    EXPECT_EQ(client.Ask("/user/info")["user_name"].Text(), "あ++&");

    const std::string good = Client::Encrypt("user_name=a", client.commonKey);
    // The session key is right, but the text is empty, too short, malformed, cut at the front,
    // lengthened or encrypted with another key. Each gives 204 in the body, while the HTTP status
    // stays 200.
    for (std::string text : {std::string(), std::string("A"), std::string("***"), good.substr(4), good + "AAAA",
             Client::Encrypt("user_name=a", "another key")}) {
        auto [status, body] = client.Post("/user/name/change", {{"key", client.key}, {"e", text}});
        EXPECT_EQ(status, 200);
        EXPECT_NE(body.find(R"("client_code":"204")"), body.npos) << text;
    }
}

TEST_F(ServerTest, TakesNoTextThatOthersCannotRead) {
    client.Enter();
    // An ordinary space between letters is fine. Refused are a line feed, a null byte, DEL, the
    // line separator U+2028 and the marks U+202E and U+2067, which turn the direction of writing.
    // Names, comments and deck names follow the same rule.
    const std::pair<const char*, const char*> cases[] = {{"a%20%E6%9C%88", "0"}, {"a%0Ab", "103"}, {"a%00b", "103"},
        {"a%7F", "103"}, {"a%E2%80%A8b", "103"}, {"%E2%80%AEab", "103"}, {"a%E2%81%A7", "103"}};
    for (auto& [text, code] : cases) {
        EXPECT_EQ(client.Ask("/user/name/change", std::string("user_name=") + text).code, code) << text;
        EXPECT_EQ(client.Ask("/user/comment/change", std::string("user_comment=") + text).code, code) << text;
        EXPECT_EQ(client.Ask("/deck/name", std::string("deck_type=2&deck_no=1&deck_name=") + text).code, code) << text;
    }
    // A name needs something visible: a space, the wide and the no-break space together, and the
    // Hangul filler U+3164 are each refused.
    for (const char* blank : {"%20", "%E3%80%80%C2%A0", "%E3%85%A4"})
        EXPECT_EQ(client.Ask("/user/name/change", std::string("user_name=") + blank).code, "103") << blank;
}

TEST_F(ServerTest, SendsLongTablesInPages) {
    client.Enter();
    server.Change(R"({"page_size": 4})");
    std::vector<int64_t> ids;
    // The 1 only lets the loop begin; each page then brings the real total. The next offset is the
    // number of rows read so far, so 10 rows would be asked for at 0, 4 and 8.
    for (int64_t total = 1; int64_t(ids.size()) < total;) {
        Client::Reply page = client.Ask("/master/charactercard", "offset=" + std::to_string(ids.size()));
        total = page["total"].Integer();
        // An empty page would leave the offset as it is and the loop would never end, hence
        // ASSERT.
        ASSERT_GT(page["count"].Integer(), 0);
        ASSERT_EQ(page["count"].Integer(), int64_t(page["master_character_card_list"].Size()));
        for (Value row : page["master_character_card_list"]) ids.push_back(row.Find("character_card_id").Integer());
    }
    // No row may come on two pages. An offset past the end gives an empty page.
    EXPECT_EQ(std::set(ids.begin(), ids.end()).size(), ids.size());
    EXPECT_EQ(client.Ask("/master/charactercard", "offset=1000")["count"].Integer(), 0);
}

TEST(LocalServerFiles, KeepPlayersButNoSecrets) {
    const TestFolder folder;
    const std::vector<std::string> options = {"--state", folder.path / "state.db", "--log", folder.path / "log.txt"};
    Client client;
    std::vector<std::string> secrets;
    // Capturing begins before the first server and ends after the second has answered, so the
    // output of both is searched.
    testing::internal::CaptureStderr();
    {
        LocalServer server("build/content/host", options);
        client.address = server.address;
        client.Enter();
        client.Ask("/user/name/change", "user_name=Kaede");
        const std::string receipt = "cmVjZWlwdCBvZiBhIHB1cmNoYXNl";
        for (const char* path : {"/payment/android/execute", "/payment/ios/execute"})
            client.Ask(path, "status=0&charge_article_item_id=stone_5&signature=&receipt=" + receipt);
        // The transfer code has to be asked for while this server runs, since the block's end
        // stops it.
        secrets = {client.key, client.commonKey, client.Ask("/user/passcode")["pass_code"].Text(), receipt};
    }
    // The first server has ended by now. SQLite keeps recent changes in the -wal file until they
    // are moved into the database, so the new name survives here only if that was done at the end.
    for (const char* other : {"state.db-wal", "state.db-shm"}) // a copy of the one file is enough
        std::filesystem::remove(folder.path / other);
    LocalServer server("build/content/host", options);
    client.address = server.address;
    // Sessions do not outlive the server but accounts do: the old session gives 202, and a new
    // login finds the changed name.
    EXPECT_EQ(client.Ask("/user/info").code, "202");
    EXPECT_EQ(client.Login()["user_name"].Text(), "Kaede");

    const std::string output = testing::internal::GetCapturedStderr();
    for (const std::string& secret : secrets) EXPECT_EQ(output.find(secret), output.npos);
    int files = 0;
    for (auto& file : std::filesystem::directory_iterator(folder.path)) {
        files++;
        // Exactly read and write for the owner, nothing for anybody else.
        EXPECT_EQ(file.status().permissions(), std::filesystem::perms(0600)) << file.path();
        std::string bytes = ReadFile(file.path());
        for (const std::string& secret : secrets) EXPECT_EQ(bytes.find(secret), bytes.npos) << file.path();
    }
    // At least the database and the log must have been there, or the loop would have proved
    // little.
    EXPECT_GE(files, 2);
}

TEST(LocalServerFiles, OfTheFirstPlayersAreTakenOver) {
    const TestFolder folder;
    const auto change = [](const std::string& file, const std::string& sql) {
        sqlite3* database = nullptr;
        ASSERT_EQ(sqlite3_open(file.c_str(), &database), SQLITE_OK);
        EXPECT_EQ(sqlite3_exec(database, sql.c_str(), nullptr, nullptr, nullptr), SQLITE_OK)
            << sqlite3_errmsg(database);
        sqlite3_close(database);
    };
    const std::string first = folder.path / "first.db", later = folder.path / "later.db";
    // Both files begin with the same players. The later one gets a second script and a name with a
    // heart that the upgrade is to replace by ♥.
    for (auto& file : {first, later}) change(file, ReadFile("tests/localserver/first-players.sql"));
    change(later, ReadFile("tests/localserver/later-players.sql"));
    change(later, "UPDATE account SET user_name = 'Kaede❤'");
    // The dates at which the seasons ended, newest first, as the history lists them.
    const std::pair<std::string, std::vector<std::string>> seasons[] = {
        {first, {"2019-02-01 00:00:00"}}, {later, {"2019-02-01 00:00:00", "2019-01-04 00:00:00"}}};
    for (auto& [file, ends] : seasons)
        for (int start = 0; start < 2; start++) {
            LocalServer server("build/content/host", {"--state", file});
            Client client(server.address);
            client.device = "0123456789abcdef0123456789abcdef";
            client.name = "FirstPlayersName";
            EXPECT_EQ(client.Login()["user_name"].Text(), file == first ? "Kaede" : "Kaede♥");
            EXPECT_EQ(client.Ask("/charcard/list", "offset=0")["total"].Integer(), 6);
            EXPECT_EQ(client.Ask("/present/get", "present_get_all=1").code, "0");
            const auto fought = client.Ask("/classmatch/history")["classmatch_history_list"];
            ASSERT_EQ(fought.Size(), ends.size()) << file;
            for (size_t i = 0; i < ends.size(); ++i) {
                const Value season = fought.At(i);
                EXPECT_EQ(season.Find("term_date").Text(), ends[i]);
                EXPECT_EQ(season.Find("ranking").Integer(), 7);
                EXPECT_EQ(season.Find("class_rank").Integer(), 5);
                EXPECT_EQ(season.Find("class_group").Integer(), 2);
            }
        }
    // SQLite leaves user_version to the program, and the server reads the version of the file from
    // it. One that is too new must make the start fail.
    change(first, "PRAGMA user_version = 1000"); // a later version of the game
    EXPECT_THROW(LocalServer("build/content/host", {"--state", first}), std::runtime_error);
}

// Since then, some skills have fewer levels, and those of others have changed places.
TEST(LocalServerFiles, KeepWhatWasPaidForSkills) {
    const TestFolder folder;
    const std::string file = folder.path / "old.db";
    Rows(file, ReadFile("tests/localserver/first-players.sql"));
    Rows(file, "UPDATE unit SET character_card_id = 1112, skill1_level = 4, skill2_level = 2 WHERE rowid = 1;"
               "UPDATE unit SET character_card_id = 4118, skill1_level = 5, skill3_level = 4 WHERE rowid = 2;"
               "UPDATE unit SET character_card_id = 2009, skill2_level = 4, skill3_level = 2 WHERE rowid = 3;"
               "UPDATE unit SET character_card_id = 3101, skill2_level = 1, skill3_level = 5 WHERE rowid = 4;"
               "UPDATE unit SET character_card_id = 5110, skill4_level = 4 WHERE rowid = 5;"
               "UPDATE unit SET character_card_id = 2116, skill1_level = 3, skill2_level = 5 WHERE rowid = 6;");
    for (int start = 0; start < 2; start++) {
        // The server is a temporary that ends with this statement, so the file is upgraded and
        // released before Rows reads it.
        LocalServer("build/content/host", {"--state", file});
        std::string levels, gifts;
        // Joins the four levels of each unit: 4411 means levels 4, 4, 1 and 1.
        for (auto& unit : Rows(file, "SELECT skill1_level || skill2_level || skill3_level || skill4_level AS levels"
                                     " FROM unit ORDER BY rowid"))
            levels += unit.at("levels") + " ";
        EXPECT_EQ(levels, "4411 3231 1421 1531 1111 5521 ");
        // Item 203 is written as scrolls, anything else as gold. The second start must find the
        // same gifts, not a second set.
        for (auto& gift : Rows(file, "SELECT item_num || iif(item_id = 203, ' scrolls, ', ' gold; ') AS gift"
                                     " FROM present WHERE present_title LIKE '%鍛錬%' ORDER BY rowid"))
            gifts += gift.at("gift");
        // What was paid for the fifth unit came back a version later.
        EXPECT_EQ(gifts, "4 scrolls, 2000 gold; 3 scrolls, 24000 gold; ");
    }
}

// Since then, stars, promotions and more victories bring titles.
TEST(LocalServerFiles, GiveTheTitlesOfWhatWasReachedBefore) {
    const TestFolder folder;
    const std::string file = folder.path / "old.db";
    Rows(file, ReadFile("tests/localserver/first-players.sql"));
    // Joining 8 areas with 6 parts makes 48 finished sections. Section 4 of area 10001 then loses
    // one of its marks, so this area must not bring its title.
    Rows(file, "WITH area(id) AS (VALUES (10001), (10002), (10003), (10004), (10005), (10006), (20001), (30001)),"
               " part(id) AS (VALUES (1), (2), (3), (4), (5), (6))"
               " INSERT INTO section SELECT 1, area.id, part.id, 3, 1, 1, 1 FROM area, part;"
               "UPDATE section SET complete2_clear = 0 WHERE quest_id = 10001 AND quest_section_id = 4;"
               "INSERT INTO match (account_id, mode, match_id, total_win) VALUES (1, 'classmatch', 10002, 12),"
               " (1, 'classmatch', 10003, 13), (1, 'rewardmatch', 1, 41);"
               "INSERT INTO present (account_id, present_title, item_type, item_id, item_num, updated_at)"
               " VALUES (1, '女王たちの懸賞戦', 4, 10, 1, '2019-05-19 12:00:00')"); // the fortieth came since then
    LocalServer server("build/content/host", {"--tables", "build/content/server", "--state", file});
    server.Change(R"({"skip_tutorial": true, "now": "2019-05-20 12:00:00", "greets": false})");
    Client client(server.address);
    client.device = "0123456789abcdef0123456789abcdef";
    client.name = "FirstPlayersName";
    client.Login();

    // Multisets, because a title that is sent twice must not pass for one. Title 10 already lies
    // among the presents inserted above and has to be there just once.
    std::multiset<int64_t> promised = {33, 10}, sent; // for victories
    const auto note = [](std::multiset<int64_t>& titles, Value rewards) {
        for (Value reward : rewards)
            if (reward.Find("item_type").Integer() == 4) titles.insert(reward.Find("item_id").Integer());
    };
    // The titles for quests are not written down here but gathered from the rewards that the quest
    // list itself promises.
    const auto quests = client.Ask("/quest/list");
    for (const char* list : {"main_quest_list", "event_quest_list", "week_quest_list"})
        for (Value area : quests[list])
            for (Value section : area.Find("section_list")) note(promised, section.Find("complete_item_list"));
    note(sent, client.Ask("/present/list", "offset=0")["present_list"]);
    // Removes title 3 from the expected ones and checks that it was promised exactly once.
    EXPECT_EQ(promised.erase(3), 1u) << "for 10001, which lacks a star";
    EXPECT_EQ(sent, promised);

    // Joins the counts of the goals whose message begins with 昇格戦, so 1111 means four such goals
    // with a count of 1 each.
    const auto promotions = [](Client& player) {
        std::string counts;
        for (Value goal : player.Ask("/achievement/list")["achievement_list"])
            if (goal.Find("achievement_message").Text().starts_with("昇格戦"))
                counts += goal.Find("achievement_count").Text();
        return counts;
    };
    EXPECT_EQ(promotions(client), "1111");
    Client newcomer(server.address);
    newcomer.Enter();
    newcomer.Ask("/classmatch/info", "class_match_id=10002");
    // The newcomer is the second account in this file. UPDATE changes nothing where no row exists,
    // so the request for this match has to come before it.
    Rows(file, "UPDATE match SET class_group = 0, classup_match_state = '1' WHERE account_id = 2");
    // The first win does not yet complete the promotion, the second does, and the third must not
    // count it again.
    for (const char* expected : {"0000", "1111", "1111"}) {
        newcomer.Ask("/classmatch/cpu/start", "class_match_id=10002&deck_no=1");
        newcomer.Ask("/classmatch/cpu/end", "is_win=1&win_reason=1");
        EXPECT_EQ(promotions(newcomer), expected);
    }
}
