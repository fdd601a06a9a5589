#include "engine/time/Random.h"

#include <deque>
#include <random>

namespace {
std::mt19937_64 source{std::random_device{}()};
std::deque<double> script;

double Draw() {
    if (script.empty()) return double(source() >> 11) * 0x1p-53;
    double next = script.front();
    script.pop_front();
    return next;
}
} // namespace

int Random::Range(int from, int below) {
    int64_t length = int64_t(below) - from;
    return length == 0 ? from : int(from + int64_t(Draw() * double(length)));
}

float Random::Fraction() {
    return float(Draw());
}

void Random::Seed(uint64_t seed) {
    source.seed(seed);
    script.clear();
}

void Random::Script(std::vector<double> fractions) {
    script.assign(fractions.begin(), fractions.end());
}
