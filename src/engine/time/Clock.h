#pragma once
#include <chrono>
#include <cstdint>
#include <ctime>
#include <optional>
#include <string>

// The game's one source of time. It moves once a frame, by the frame's length, so that a test can step it; a change of
// the device's own clock does not move it.
class Clock {
public:
    using Time = std::chrono::sys_time<std::chrono::microseconds>; // "9999-12-31" and the year 1 fit in

    static double RealSeconds();     // since the start; neither a pause nor the time scale touches it
    static double GameSeconds();     // the same, scaled
    static float FrameSeconds();     // length of this frame, scaled
    static float RealFrameSeconds(); // the same, unscaled
    static uint64_t FrameNumber();

    static Time Now(); // date and time (UTC); starts at the device's, or where a setting or a test puts it
    static void SetNow(Time now);
    static std::tm Local(Time time); // as a calendar in the device's time zone
    static Time FromLocal(std::tm calendar);
    // "2019-05-30 14:00:00", "2019/5/30 14:00" or "2019-5-30", in the device's time zone. What the server sends may be
    // no date; it counts as the year 1 then: FromText(text).value_or(Clock::yearOne)
    static std::optional<Time> FromText(std::string text);
    static constexpr Time yearOne = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);

    static void SetTimeScale(float scale);

    static void Advance(float seconds); // begins a frame; called by the frame loop alone
    static void Skip(double seconds);   // they passed without a frame, in a pause of the application
    static void Reset();
};
