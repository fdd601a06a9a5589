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
        std::deque<std::pair<std::string, Json>> answers = {};
    };
    std::string Open(int64_t account, std::string commonKey); // the key that the client sends; ends the older session
    const Session* Find(const std::string& key) const;
    size_t Count() const { return _sessions.size(); }

    // The last answers, by what was asked: the client may not have got them.
    void Remember(const std::string& key, std::string request, Json answer);
    const Json* AnswerTo(const std::string& key, const std::string& request) const;

private:
    std::unordered_map<std::string, Session> _sessions;
    std::unordered_map<int64_t, std::string> _keys; // by account
};
