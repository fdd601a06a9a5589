/*
 * Gives a local server its settings as JSON through Change and reads through a client, or with a
 * plain fetch, how the next answers turn out. What stands under "next" belongs to one path and is
 * used up by a single request to it, so the number and order of requests in a test matter. The
 * last two tests also set the server's clock, which makes stamps and points depend on given times
 * and not on how long the test runs.
 */
#include "localserver/ServerTest.h"

#include <chrono>

// The steady clock cannot be set back, so a change of the system time during the call does not
// falsify the result.
static double SecondsOf(const std::function<void()>& call) {
    auto start = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

TEST_F(ServerTest, LetsATestDecideTheNextAnswer) {
    client.Enter();
    server.Change(R"({"next": {"/user/info": {"code": "321"}}})");
    Client::Reply refused = client.Ask("/user/info");
    EXPECT_EQ(refused.code, "321");
    EXPECT_TRUE(refused["user_name"].IsNone());
    EXPECT_EQ(client.Ask("/user/info").code, "0"); // once

    server.Change(R"({"next": {"/user/name/change": {"status": 500}}})"); // done, but the answer is lost
    EXPECT_EQ(client.Ask("/user/name/change", "user_name=Kaede").status, 500);
    EXPECT_EQ(client.Ask("/user/info")["user_name"].Text(), "Kaede");

    server.Change(R"({"next": {"/user/info": {"body": "<html>busy</html>"}}})");
    // Post hands out the raw body, which is needed here because this answer is HTML and has no
    // code to read.
    EXPECT_EQ(client.Post("/user/info", {{"key", client.key}}).second, "<html>busy</html>");

    server.Change(R"({"next": {"/user/info": {"delay": 0.3}}})");
    // Only a lower bound: a busy machine may take longer, but never less than the delay.
    EXPECT_GE(SecondsOf([&] { client.Ask("/user/info"); }), 0.3);

    server.Change(R"({"maintenance": true})");
    EXPECT_EQ(client.Ask("/user/info").code, "199");
    // The key is misspelt on purpose. An unknown setting has to throw, or a test with a typo would
    // run without the switch it asked for.
    EXPECT_THROW(server.Change(R"({"maintenence": true})"), std::runtime_error);
}

TEST_F(ServerTest, TellsWhereTheGameIs) {
    auto tell = [&] { return Fetch(server.address + LocalServer::addressFile + "?123"); };
    EXPECT_EQ(tell(), server.address + "/api");
    server.Change(R"({"api_address": "maintenance"})");
    EXPECT_EQ(tell(), "maintenance");
    server.Change(R"({"next": {")" + LocalServer::addressFile + R"(": {"status": 0}}})");
    EXPECT_EQ(tell(), "");
    EXPECT_EQ(tell(), "maintenance");
}

// The clock brings the next day, with its stamps. One book opens its window, and all of them send their gifts.
TEST_F(ServerTest, StampsTheLoginCardsOnceADay) {
    server.Change(R"({"now": "2019-05-20 23:00:00"})");
    client.Enter();
    // Writes the books as one line: the id and a colon, then the stamps of each card, with an
    // exclamation mark if the card is new. "2:0 0 1! " is book 2 with three cards, of which the
    // third has just got its stamp.
    auto books = [&] {
        std::string found;
        for (Value book : client.Ask("/home/info")["stamp_book_list"]) {
            found += book.Find("stamp_book_id").Text() + ":";
            for (Value card : book.Find("stamp_card_list"))
                found += card.Find("stamp_num").Text() + (card.Find("is_new").Integer() ? "!" : "") + " ";
        }
        client.Ask("/achievement/list"); // as the game does next
        return found;
    };
    EXPECT_EQ(books(), "2:0 0 1! 9:1! "); // it has a card for each time of the day
    EXPECT_EQ(books(), "9:1 ");
    server.Change(R"({"now": "2019-05-21 06:00:00"})");
    client.Login();
    EXPECT_EQ(books(), "1:2! 9:2! ");
    // Eight in all: two that do not depend on the day, and three for each of the two days, also
    // from books that opened no window.
    EXPECT_EQ(client.Ask("/home/info")["present_box_num"].Integer(), 2 + 2 * 3);
}

TEST_F(ServerTest, FillsActionPointsWithTime) {
    server.Change(R"({"now": "2019-05-20 12:00:00", "skip_tutorial": true})");
    client.Enter();
    auto points = [&] { return client.Ask("/user/info")["user_ap_now"].Integer(); };
    const int64_t most = points();
    client.Ask("/quest/start", "quest_id=10001&quest_section_id=1&quest_deliver_id=0&deck_no=1"); // costs two
    EXPECT_EQ(points(), most - 2);
    server.Change(R"({"now": "2019-05-20 12:01:01"})"); // one comes back each minute
    EXPECT_EQ(points(), most - 1);
    server.Change(R"({"now": "2019-05-20 12:10:00"})");
    EXPECT_EQ(points(), most);
    server.Change(R"({"debug_paths": true})");
    client.Ask("/debug/stone", "user_stone=1");
    // The recovery adds a whole maximum to points that are already full, so the result is twice
    // the maximum. With one stone given before, the first call passes and the second is refused.
    EXPECT_EQ(client.Ask("/user/recovery/ap", "recovery_type=1&item_id=0")["user_ap_now"].Integer(), 2 * most);
    EXPECT_EQ(client.Ask("/user/recovery/ap", "recovery_type=1&item_id=0").code, "800");
    client.Ask("/quest/start", "quest_id=10001&quest_section_id=1&quest_deliver_id=0&deck_no=1");
    EXPECT_EQ(points(), 2 * most - 2); // what is above the maximum goes first, and nothing comes back for it
}
