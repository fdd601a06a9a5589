#pragma once
#include "engine/time/Clock.h"

#include <algorithm>
#include <chrono>
#include <thread>

// Lets two games in two processes live through the same time, so many times as fast as the real one. A game that is
// held up catches up in longer frames and, as in the real game, by a leap of the clock; otherwise one clock would end
// the other's battle too soon.
class SharedTime {
public:
    explicit SharedTime(double speed) : _speed(speed) {}

    float NextFrame() const { // its length; when the game is ahead, it waits before
        constexpr double usual = 1 / 60., longest = 0.25;
        const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - _begun;
        const double late = passed.count() * _speed - (Clock::RealSeconds() - _first);
        if (late > longest) Clock::Skip(late - longest);
        if (late < 0) std::this_thread::sleep_for(std::chrono::duration<double>(-late / _speed));
        return float(std::clamp(late, usual, longest));
    }

private:
    double _speed, _first = Clock::RealSeconds();
    std::chrono::steady_clock::time_point _begun = std::chrono::steady_clock::now();
};
