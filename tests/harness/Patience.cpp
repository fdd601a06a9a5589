#include "harness/Patience.h"
#include "engine/net/Transfer.h"

#include <fstream>
#include <string>

// "cpu", and the time that all cores have spent on nine kinds of things; the fourth is nothing.
CoreWatch::Times CoreWatch::Now() {
    std::ifstream file("/proc/stat");
    std::string name;
    file >> name;
    Times times;
    double spent = 0;
    for (int kind = 1; kind <= 8 && file >> spent; ++kind) {
        times.all += spent;
        if (kind == 4) times.idle = spent;
    }
    return times;
}

bool CoreWatch::WereHalfIdle() const {
    const Times now = Now();
    return now.idle - _start.idle > (now.all - _start.all) / 2;
}

void KeepPace(float seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<float>(seconds);
    while (HttpWorker::IsBusy() && std::chrono::steady_clock::now() < end) RestAMoment();
}
