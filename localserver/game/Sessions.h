#pragma once
#include <cstdint>
#include <string>
#include <unordered_map>

// Who is logged in. The keys are in memory alone: after a restart everybody logs in again.
class Sessions {
public:
    struct Session {
        int64_t account = 0;
        std::string commonKey; // for the texts of both sides
    };
    std::string Open(int64_t account, std::string commonKey); // the key that the client sends; ends the older session
    const Session* Find(const std::string& key) const;

private:
    std::unordered_map<std::string, Session> _sessions;
    std::unordered_map<int64_t, std::string> _keys; // by account
};
