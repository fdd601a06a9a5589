/*
 * Holds the sessions by key and, beside them, the current key of each account, so that an account
 * has one session at most. Open replaces the older session, and nothing else removes one. Call
 * notes the time that IsAnybodyElse compares.
 */
#include "game/Sessions.h"

#include "game/Secrets.h"

#include <algorithm>

std::string Sessions::Open(int64_t account, std::string commonKey, time_t now) {
    std::string& key = _keys[account];
    // The old session must go while its key is still known, for the next line overwrites it.
    _sessions.erase(key);
    key = Secrets::RandomText(32);
    _sessions[key] = {account, std::move(commonKey), now, now};
    return key;
}

// The pointer holds until the same account logs in again.
const Sessions::Session* Sessions::Find(const std::string& key) const {
    auto found = _sessions.find(key);
    return found == _sessions.end() ? nullptr : &found->second;
}

const Sessions::Session* Sessions::Call(const std::string& key, time_t now) {
    auto found = _sessions.find(key);
    if (found == _sessions.end()) return nullptr;
    found->second.calledAt = now;
    return &found->second;
}

void Sessions::Begin(const std::string& key) {
    if (auto found = _sessions.find(key); found != _sessions.end()) found->second.isNew = false;
}

bool Sessions::IsAnybodyElse(int64_t account, time_t since) const {
    return std::ranges::any_of(
        _sessions, [&](auto& entry) { return entry.second.account != account && entry.second.calledAt >= since; });
}

void Sessions::Remember(const std::string& key, std::string request, Json answer) {
    constexpr size_t kept = 8;
    auto found = _sessions.find(key);
    // A newer login may have ended this session meanwhile; then the answer is dropped.
    if (found == _sessions.end()) return;
    auto& answers = found->second.answers;
    answers.emplace_back(std::move(request), std::move(answer));
    if (answers.size() > kept) answers.pop_front();
}

const Json* Sessions::AnswerTo(const std::string& key, const std::string& request) const {
    const Session* session = Find(key);
    if (!session) return nullptr;
    for (auto& [asked, answer] : session->answers)
        if (asked == request) return &answer;
    return nullptr;
}
