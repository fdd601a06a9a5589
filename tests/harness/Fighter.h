/*
 * Plays one side of a match against the server. The client makes the account and asks for a place;
 * Match then connects to the address it was given and logs in there. What the socket reports goes
 * through Add into a queue under a lock, and the test takes it out in the same order with Next.
 */
#pragma once
#include "engine/data/JsonWriter.h"
#include "engine/net/WebSocket.h"
#include "harness/Client.h"
#include "harness/Patience.h"

#include <condition_variable>
#include <deque>
#include <gtest/gtest.h>
#include <mutex>

// A player whose game is a script.
class Fighter {
public:
    explicit Fighter(const std::string& address) : client(address) { client.Enter(); }

    // The answer to the login is not read here: it is left for the test's own Next.
    void Match(const std::string& mode = "classmatch", const std::string& query = "class_match_id=10002") {
        auto place = client.Ask("/" + mode + "/matching", query + "&deck_no=1");
        matching = place["battle_matching_id"].Text();
        Connect(place["path_name"].Text());
        Login();
    }
    void Connect(const std::string& address) {
        // The old socket goes before the queue is emptied, or its last words could turn up in the
        // new connection.
        socket = nullptr;
        {
            std::lock_guard guard(_lock);
            _heard.clear();
        }
        socket = std::make_unique<WebSocket>(WebSocket::Handlers{.onOpen = [this] { Add("open"); },
            .onMessage = [this](const std::string& text) { Add(text); },
            .onClose = [this] { Add("closed"); }});
        socket->Connect(address);
        EXPECT_EQ(Next(), "open");
    }
    void Login() { Login(client.key, R"({"battle_matching_id": ")" + matching + R"(", "hp_max": "1500"})"); }
    // Takes both parts from outside, so that a test can also log in with a wrong key or secret.
    void Login(const std::string& key, const std::string& secret) {
        Send(R"({"command": "login", "key": ")" + key + R"(", "data": ")" + Client::Encrypt(secret, client.commonKey) +
             R"("})");
    }
    void Send(const std::string& text) { socket->Send(text); }
    // The text is JSON that travels as a string within JSON, so the writer has to escape its
    // quotes.
    void Move(const std::string& text) {
        JsonWriter writer;
        writer.BeginRecord();
        writer.Name("command"), writer.Text("json");
        writer.Name("json"), writer.Text(text);
        writer.EndRecord();
        Send(writer.Result());
    }

    // Gives "nothing" when the time is up instead of failing, so a test can also expect silence.
    std::string Next() {
        std::unique_lock guard(_lock);
        if (!_came.wait_for(guard, patience, [this] { return !_heard.empty(); })) return "nothing";
        std::string text = std::move(_heard.front());
        _heard.pop_front();
        return text;
    }
    // The command, and the values of some members.
    std::string Next(std::initializer_list<const char*> members) {
        // From {"command": "turn", "no": "3"} and the member "no" this makes "turn 3". Words such
        // as "closed" come back as they are.
        const std::string text = Next();
        if (!text.starts_with("{")) return text;
        const auto packet = Document::Parse(text);
        EXPECT_EQ(packet->Root().At(0).Name(), "command");
        std::string told = packet->Root().At(0).Text();
        for (const char* member : members) told += " " + packet->Root().Find(member).Text();
        return told;
    }

    Client client;
    std::string matching;
    std::unique_ptr<WebSocket> socket;

private:
    void Add(std::string text) {
        std::lock_guard guard(_lock);
        _heard.push_back(std::move(text));
        _came.notify_all();
    }
    std::mutex _lock;
    std::condition_variable _came;
    std::deque<std::string> _heard;
};
