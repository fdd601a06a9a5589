/*
 * Opens raw sockets and WebSocket connections to a local server and uses them badly: by staying
 * silent, breaking off in the middle of a request, or never reading. The tests then look at
 * whether the server hangs up on them and whether ordinary fighters can still be matched. The
 * fixture's server has a short patience, so this takes only seconds.
 */
#include "harness/Fighter.h"
#include "localserver/ServerTest.h"

#include <boost/asio.hpp>
#include <boost/beast/websocket.hpp>
#include <filesystem>
#include <sys/resource.h>

using boost::asio::ip::tcp;

// Changes only the soft limit and keeps it within the hard one, beyond which the call would be
// refused.
static void AllowFiles(rlim_t count) {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = std::min(count, files.rlim_max);
    setrlimit(RLIMIT_NOFILE, &files);
}

// Clients who are up to no good, at the other end of the wire.
class ConnectionsTest : public testing::Test {
public:
    ConnectionsTest() {
        // A child process inherits the limit in force when it starts. So the server gets 1024
        // files, and the test raises its own limit only afterwards.
        AllowFiles(1024); // as usual, for the server
        server = std::make_unique<LocalServer>("build/content/host", std::vector<std::string>{"--patience", "1"});
        AllowFiles(10000);
        server->Change(R"({"skip_tutorial": true, "now": "2019-05-20 12:00:00"})");
    }
    // "http://127.0.0.1:8390"
    tcp::socket Connect(const std::string& address) {
        tcp::socket socket(context);
        const uint16_t port = uint16_t(std::stoi(address.substr(address.rfind(':') + 1)));
        socket.connect({boost::asio::ip::address_v4::loopback(), port});
        return socket;
    }

    boost::asio::io_context context;
    std::unique_ptr<LocalServer> server;
};

TEST_F(ConnectionsTest, StandsAmongThousandsWhoSayNothing) {
    Fighter one(server->address), other(server->address);
    const std::string battle =
        one.client.Ask("/classmatch/matching", "class_match_id=10002&deck_no=1")["path_name"].Text();
    std::vector<tcp::socket> idle;
    // Two sockets in each of 1200 rounds make 2400, more than the 1024 files that the server may
    // have open.
    for (int i = 0; i < 1200; i++)
        for (const std::string& address : {server->address, battle}) idle.push_back(Connect(address));
    one.Match();
    other.Match();
    EXPECT_EQ(one.Next({}), "matching");
}

TEST_F(ConnectionsTest, HangsUpOnWhoNeitherAsksNorReads) {
    std::string greedy;
    for (int i = 0; i < 50; i++) greedy += "GET /assets/battle.bundle HTTP/1.1\r\n\r\n";
    const size_t whole = 50 * std::filesystem::file_size("build/content/host/assets/battle.bundle");
    std::vector<tcp::socket> sockets;
    // One says nothing, one stops within a header, and one asks for 50 files without reading them.
    for (const std::string& said : {std::string(), std::string("POST /api/user/info HTTP/1.1\r\nContent-Le"), greedy}) {
        sockets.push_back(Connect(server->address));
        boost::asio::write(sockets.back(), boost::asio::buffer(said));
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(1500));
    for (tcp::socket& socket : sockets) {
        boost::system::error_code failure;
        std::string heard;
        // Returns only when the connection ends, so a server that kept a silent client would hold
        // up the test here.
        boost::asio::read(socket, boost::asio::dynamic_buffer(heard), failure); // until it ends
        EXPECT_LT(heard.size(), whole);
    }
}

TEST_F(ConnectionsTest, HangsUpOnAFighterWhoOnlyTalks) {
    Fighter one(server->address), other(server->address);
    const Client::Reply place = one.client.Ask("/classmatch/matching", "class_match_id=10002&deck_no=1");
    boost::beast::websocket::stream<tcp::socket> talker(Connect(place["path_name"].Text()));
    talker.handshake("127.0.0.1", "/battle");
    const auto say = [&](const std::string& text) {
        boost::system::error_code failure;
        talker.write(boost::asio::buffer(text), failure);
        return !failure;
    };
    const std::string secret = R"({"battle_matching_id": ")" + place["battle_matching_id"].Text() + R"("})";
    say(R"({"command": "login", "key": ")" + one.client.key + R"(", "data": ")" +
        Client::Encrypt(secret, one.client.commonKey) + R"("})");
    other.Match();
    EXPECT_EQ(other.Next({}), "matching");
    EXPECT_EQ(other.Next({}), "match");
    // The spaces stand inside the inner JSON text, so each move is valid but about 60 kB long.
    const std::string move =
        R"({"command": "json", "json": "{\"command\": \"deck\", \"deck_id\": 1, \"card_name\": \"r_7_0\")" +
        std::string(60000, ' ') + R"(}"})";
    // The talker never reads. All 2000 moves would be some 120 MB, and a failed write shows that
    // the server hung up before that.
    int said = 0;
    while (said < 2000 && say(move)) said++;
    EXPECT_LT(said, 2000);
    std::string told;
    while ((told = other.Next({})) == "json" || told == "heartbeat");
    EXPECT_EQ(told, "disconnect"); // the other one has heard all of it
}
