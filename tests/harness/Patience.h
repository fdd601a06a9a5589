#pragma once
#include <algorithm>
#include <chrono>
#include <thread>

// How long a test waits for what must come. Only a failure lasts that long, however busy the machine is.
constexpr std::chrono::minutes patience{2};
// Where half of the machine had nothing to do all the while, as at a desk, it would have come by then.
constexpr std::chrono::seconds patienceAtRest{30};

// What the cores have done since it was made.
class CoreWatch {
public:
    CoreWatch() : _start(Now()) {}
    bool WereHalfIdle() const;

private:
    struct Times {
        double all = 0, idle = 0;
    };
    static Times Now();
    Times _start;
};

inline void RestAMoment() {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// Call it before a frame of that length. It waits so long while a real answer is on its way: else one that is only slow
// would count as lost.
void KeepPace(float seconds);

// False when it didn't come.
template <class Reached, class Meanwhile = void (*)()>
bool WaitFor(const Reached& reached, const Meanwhile& meanwhile = RestAMoment) {
    using namespace std::chrono;
    const CoreWatch cores;
    nanoseconds waited{}, limit = patienceAtRest;
    for (auto last = steady_clock::now(); !reached(); meanwhile()) {
        const auto now = steady_clock::now();
        waited += std::min<nanoseconds>(now - last, 5s); // who was frozen meanwhile has not waited
        last = now;
        if (waited < limit) continue;
        if (limit == patience || cores.WereHalfIdle()) return false;
        limit = patience;
    }
    return true;
}
