/*
 * Both kinds of result come from one draw, which uses up the scripted fractions before it touches
 * the generator; seeding drops the script and restarts the count of branches.
 */
#include "engine/time/Random.h"

#include <deque>
#include <random>

namespace {
uint64_t lastSeed = std::random_device{}();
uint64_t branches = 0;
std::mt19937_64 source{lastSeed};
std::deque<double> script;

double Draw() {
    // 53 bits are what a double holds exactly, so the result stays below 1.
    if (script.empty()) return double(source() >> 11) * 0x1p-53;
    double next = script.front();
    script.pop_front();
    return next;
}
} // namespace

int Random::Range(int from, int below) {
    // In 64 bits, as the distance between two ints can overflow an int.
    int64_t length = int64_t(below) - from;
    return length == 0 ? from : int(from + int64_t(Draw() * double(length)));
}

float Random::Fraction() {
    return float(Draw());
}

void Random::Seed(uint64_t seed) {
    source.seed(seed);
    script.clear();
    lastSeed = seed;
    branches = 0;
}

uint64_t Random::Branch() {
    return std::mt19937_64(lastSeed + ++branches)() ^ lastSeed;
}

void Random::Script(std::vector<double> fractions) {
    script.assign(fractions.begin(), fractions.end());
}
