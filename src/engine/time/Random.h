#pragma once
#include <cstdint>
#include <vector>

// The one random source that all of the game shares. Never for secrets: those come from engine/crypto.
class Random {
public:
    static int Range(int from, int below); // from is included, below is not; from when both are equal
    static float Fraction();               // from 0 to 1

    static void Seed(uint64_t seed);
    // Seeds a generator of one's own: another one at each call, the same ones after the same seed. It takes no draw.
    static uint64_t Branch();
    // The next draws, each a fraction from 0 up to 1 of what is asked for; the seeded source goes on after them.
    static void Script(std::vector<double> fractions);
};
