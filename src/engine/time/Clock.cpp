/*
 * Keeps one time for the whole program, which moves only when Advance or Skip is called, so all
 * readers within a frame see the same values. The calendar time is a starting moment plus the real
 * seconds since, without asking the system clock again before a Reset.
 */
#include "engine/time/Clock.h"

#include <algorithm>
#include <array>

namespace {
using namespace std::chrono;

struct State {
    double real = 0, game = 0;
    float frame = 0, scale = 1;
    uint64_t number = 0;
    Clock::Time start = time_point_cast<microseconds>(system_clock::now()); // what "now" was at real = 0
};
State state;

microseconds Length(double seconds) {
    return microseconds(int64_t(seconds * 1e6));
}
} // namespace

double Clock::RealSeconds() {
    return state.real;
}
double Clock::GameSeconds() {
    return state.game;
}
float Clock::FrameSeconds() {
    return state.frame * state.scale;
}
float Clock::RealFrameSeconds() {
    return state.frame;
}
uint64_t Clock::FrameNumber() {
    return state.number;
}

Clock::Time Clock::Now() {
    return state.start + Length(state.real);
}
void Clock::SetNow(Time now) {
    // Moves the start, not the real seconds: with 100 of them passed it lies 100 before `now`.
    state.start = now - Length(state.real);
}

std::tm Clock::Local(Time time) {
    // floor also rounds down before 1970, where a cast would go up towards zero.
    const std::time_t seconds = floor<std::chrono::seconds>(time).time_since_epoch().count();
    std::tm calendar{};
    localtime_r(&seconds, &calendar);
    return calendar;
}

Clock::Time Clock::FromLocal(std::tm calendar) {
    // Leaves it to mktime to find out whether summer time applies.
    calendar.tm_isdst = -1;
    return Time(seconds(std::mktime(&calendar)));
}

std::optional<Clock::Time> Clock::FromText(std::string text) {
    std::ranges::replace(text, '/', '-');
    std::tm calendar{};
    const bool isDate =
        std::ranges::any_of(std::array{"%Y-%m-%d %H:%M:%S", "%Y-%m-%d %H:%M", "%Y-%m-%d"}, [&](auto form) {
            // A form that failed may have filled in some fields.
            calendar = {};
            const char* end = strptime(text.c_str(), form, &calendar);
            return end && !*end;
        });
    if (!isDate) return std::nullopt;
    const Time time = FromLocal(calendar);
    const std::tm real = Local(time); // a 30th of February, or a second 60, became another time
    if (real.tm_mday != calendar.tm_mday || real.tm_sec != calendar.tm_sec) return std::nullopt;
    return time;
}

void Clock::SetTimeScale(float scale) {
    state.scale = scale;
}

void Clock::Advance(float seconds) {
    state.frame = seconds;
    state.real += seconds;
    // Uses the scale of this moment: 0.02 seconds at 0.5 add 0.01.
    state.game += double(seconds) * state.scale;
    ++state.number;
}

void Clock::Skip(double seconds) {
    // Game time, frame length and number stay, so nothing in the game moves by the gap.
    state.real += seconds;
}

void Clock::Reset() {
    state = State();
}
