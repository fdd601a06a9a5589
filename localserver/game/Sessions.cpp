#include "game/Sessions.h"

#include "game/Secrets.h"

std::string Sessions::Open(int64_t account, std::string commonKey) {
    std::string& key = _keys[account];
    _sessions.erase(key);
    key = Secrets::RandomText(32);
    _sessions[key] = {account, std::move(commonKey)};
    return key;
}

const Sessions::Session* Sessions::Find(const std::string& key) const {
    auto found = _sessions.find(key);
    return found == _sessions.end() ? nullptr : &found->second;
}
