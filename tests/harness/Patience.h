#pragma once
#include <chrono>
#include <thread>

// How long a test waits for what must come. Only a failure lasts that long, however busy the machine is.
constexpr std::chrono::minutes patience{2};

inline void RestAMoment() {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// False when it didn't come.
template <class Reached, class Meanwhile = void (*)()>
bool WaitFor(const Reached& reached, const Meanwhile& meanwhile = RestAMoment) {
    for (const auto end = std::chrono::steady_clock::now() + patience; !reached(); meanwhile())
        if (std::chrono::steady_clock::now() > end) return false;
    return true;
}
