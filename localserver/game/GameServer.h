#pragma once
#include "game/Call.h"
#include "game/Days.h"
#include "http/Server.h"

#include <fstream>
#include <mutex>

// Carries out the calls of the game: one after the other, each whole or not at all.
class GameServer {
public:
    struct Files {
        std::string rules, tables, state, log;
    };
    GameServer(const Files& files, std::string assetAddress);

    Answer Serve(const Request& request);
    Answer ServeAddress(const std::string& own);              // where the client finds the game, or why it does not
    Answer ServeFile(const std::string& path, Answer answer); // as it is, or as a test wishes
    void Change(const std::string& rules);                    // JSON; see Rules
    std::string Clock();                                      // what the players' games should show

    // For changes that come from the battle server, not with a call. They, too, are made whole or not at all.
    template <class Work> auto Do(Work&& work) {
        std::lock_guard lock(_lock);
        Transaction transaction(_world.database);
        Days::Follow(_world);
        auto result = work(_world);
        transaction.Keep();
        return result;
    }

private:
    struct Reply {
        std::string code = "0";
        std::string key; // empty: the text can't be encrypted, as nobody is logged in
        Json data = Json::object();
        int64_t account = 0;
    };
    Reply Carry(const Request& request, const Json& wish); // of a test
    Json Run(Call& call, const std::string& text);
    static Answer Bend(Answer answer, const Json& wish);

    std::mutex _lock;
    World _world;
    std::ofstream _log; // one line a call, without anything that it said
    Paths _paths;
};
