#pragma once
#include "game/Json.h"

#include <cstdint>
#include <deque>
#include <string>
#include <unordered_map>

// Who is logged in. The keys are in memory alone: after a restart everybody logs in again.
class Sessions {
public:
    struct Session {
        int64_t account = 0;
        std::string commonKey; // for the texts of both sides
        time_t openedAt = 0;
        time_t calledAt = 0; // the last time
        bool isNew = true;   // the player may still tell how the battle before this login ended
        std::deque<std::pair<std::string, Json>> answers = {};
    };
    // Gives the key that the client sends; ends the older session.
    std::string Open(int64_t account, std::string commonKey, time_t now);
    const Session* Find(const std::string& key) const;
    const Session* Call(const std::string& key, time_t now); // it is used
    void Begin(const std::string& key);                      // it is new no more
    bool IsAnybodyElse(int64_t account, time_t since) const; // has another one called?

    // The last answers, by what was asked: the client may not have got them.
    void Remember(const std::string& key, std::string request, Json answer);
    const Json* AnswerTo(const std::string& key, const std::string& request) const;

private:
    std::unordered_map<std::string, Session> _sessions;
    std::unordered_map<int64_t, std::string> _keys; // by account
};
