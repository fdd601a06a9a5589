/*
 * Keeps the server's rules as one Json object and derives the server's clock from them. Change
 * sets a shift against the system clock, Now adds it, and the questions about what is over or
 * running all go through Now. Dates stay text in local time and are parsed at each question. Roll
 * and TakeNext use up entries of the same object, so what a test puts there is gone once it is
 * served.
 */
#include "game/Rules.h"

#include <stdexcept>

Rules::Rules(const std::string& file) : _values(ReadJson(file)) {
    Change({{"now", _values.at("now")}});
}

void Rules::Change(const Json& values) {
    // The names are checked and the time is parsed before the merge, so a bad change leaves the
    // rules as they were.
    for (auto& [name, value] : values.items())
        if (!_values.contains(name)) throw std::runtime_error("there is no rule " + name);
    if (std::string now = values.value("now", ""); !now.empty()) _clockShift = Time(now) - time(nullptr);
    _values.merge_patch(values);
}

time_t Rules::Now() const {
    return time(nullptr) + _clockShift;
}

std::string Rules::Text(time_t time) {
    tm parts;
    char text[32];
    return std::string(text, strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", localtime_r(&time, &parts)));
}

time_t Rules::Time(const std::string& text) {
    tm parts = {};
    const char* end = strptime(text.c_str(), "%Y-%m-%d %H:%M:%S", &parts);
    if (!end || *end) throw std::runtime_error(text + " is no date with a time");
    parts.tm_isdst = -1;
    return mktime(&parts);
}

std::string Rules::Later(const std::string& date, int64_t days) {
    tm parts = {};
    const char* rest = strptime(date.c_str(), "%Y-%m-%d", &parts);
    if (!rest) throw std::runtime_error(date + " is no date");
    const time_t later = timegm(&parts) + days * 86400; // no day is shorter there
    char text[32];
    return std::string(text, strftime(text, sizeof text, "%Y-%m-%d", gmtime_r(&later, &parts))) + rest;
}

// Once the round's end has passed, it moves to the midnight after Today, so nothing with exactly
// this date is over while the rule stands.
std::string Rules::End(const std::string& text) const {
    return _values.at("round_end") == text && Time(text) <= Now() ? Today(1) + " 00:00:00" : text;
}

bool Rules::IsOver(const std::string& text) const {
    return !text.starts_with("0000") && Time(End(text)) <= Now(); // zeros: it has no end
}

bool Rules::IsRunning(const Json& row) const {
    return IsOver(row.at("start_datetime")) && !IsOver(row.at("term_datetime"));
}

int64_t Rules::SecondsUntil(const std::string& text) const {
    return text.starts_with("0000") ? 0 : std::max<int64_t>(Time(End(text)) - Now(), 0);
}

int64_t Rules::Roll(int64_t sides) {
    Json& dice = _values["dice"];
    if (dice.empty()) return std::uniform_int_distribution<int64_t>(0, sides - 1)(_random);
    int64_t number = dice[0];
    dice.erase(0);
    return number % sides;
}

Json Rules::TakeNext(const std::string& path) {
    Json& next = _values["next"];
    auto found = next.find(path);
    if (found == next.end()) return Json::object();
    // With "after" at 2, two calls get an empty object and the third gets the wish.
    if (const int before = found->value("after", 0); before > 0) {
        (*found)["after"] = before - 1;
        return Json::object();
    }
    Json wish = std::move(*found);
    next.erase(found);
    return wish;
}
