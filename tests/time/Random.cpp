/*
 * Checks that a seed fixes the sequence of draws, and that neither branching nor a script uses up
 * seeded draws.
 */
#include "engine/time/Random.h"

#include <algorithm>
#include <gtest/gtest.h>

static std::vector<int> Draws(int count) {
    std::vector<int> draws;
    for (int i = 0; i < count; ++i) draws.push_back(Random::Range(1, 10));
    return draws;
}

TEST(Random, GoesTheSameWayAfterTheSameSeed) {
    Random::Seed(7);
    const auto first = Draws(100);
    EXPECT_EQ(std::ranges::min(first), 1);
    EXPECT_EQ(std::ranges::max(first), 9);
    Random::Seed(7);
    const uint64_t branch = Random::Branch(); // takes no draw
    EXPECT_EQ(Draws(100), first);
    EXPECT_NE(Random::Branch(), branch);
    Random::Seed(7);
    EXPECT_EQ(Random::Branch(), branch);
}

TEST(Random, FollowsAScriptAndThenGoesOn) {
    Random::Seed(7);
    const auto seeded = Draws(2);
    Random::Seed(7);
    Random::Script({0, 0.5, 0.999, 0.25});
    // The upper end is excluded: 1 + 0.5 * 9 = 5.5 gives 5, and 0.999 gives 9.
    EXPECT_EQ(Draws(3), (std::vector{1, 5, 9}));
    // A range without a choice takes nothing from the script, so 0.25 is still next.
    EXPECT_EQ(Random::Range(4, 4), 4);
    EXPECT_EQ(Random::Fraction(), 0.25f);
    EXPECT_EQ(Draws(2), seeded);
}
