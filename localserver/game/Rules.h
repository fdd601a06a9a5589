#pragma once
#include "game/Json.h"

#include <ctime>
#include <random>
#include <string>

// The numbers and switches of the game server. A test changes any of them while the server runs.
class Rules {
public:
    explicit Rules(const std::string& file);

    void Change(const Json& values); // a name that the file lacks is an error
    const Json& operator[](const char* name) const { return _values.at(name); }

    time_t Now() const; // the clock's start can be set; from there it runs on
    std::string Date() const { return Text(Now()).substr(0, 10); }
    // For all that comes once a day. No day comes twice: a player who travels west keeps the latest day until his clock
    // has passed it.
    std::string Today(int64_t days = 0) const { return Later(std::max(_latestDay, Date()), days); }
    void SetLatestDay(std::string day) { _latestDay = std::move(day); } // the latest day that has begun
    static std::string Later(const std::string& date, int64_t days);    // with the same time of day, if it has one
    static std::string Text(time_t time);                               // "2019-05-20 12:00:00", local time
    static time_t Time(const std::string& text);
    std::string End(const std::string& text) const; // a round may last a day longer, and so does what ends with it
    bool IsOver(const std::string& text) const;
    bool IsRunning(const Json& row) const;               // between its "start_datetime" and its "term_datetime"
    int64_t SecondsUntil(const std::string& text) const; // 0 when it is over

    int64_t Roll(int64_t sides); // 0 to sides - 1; the numbers in "dice" come first

    // What a test wants to happen to the next call of a path. It happens once.
    Json TakeNext(const std::string& path);

private:
    Json _values;
    time_t _clockShift = 0;
    std::string _latestDay;
    std::mt19937_64 _random{std::random_device()()};
};
