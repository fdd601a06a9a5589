#include "engine/core/Divide.h"

#include <gtest/gtest.h>
#include <limits>

TEST(Divisions, ByZeroEndOnlyTheCall) {
    EXPECT_THROW(Divide(7, 0), FatalError);
    EXPECT_THROW(Remainder(7u, 0), FatalError);
    EXPECT_EQ(Divide(-7, 2), -3);
    EXPECT_EQ(Remainder(-7, 2), -1);
    constexpr int lowest = std::numeric_limits<int>::min(); // by -1 it is no int any more, which ends the process too
    EXPECT_EQ(Divide(lowest, -1), lowest);
    EXPECT_EQ(Remainder(lowest, -1), 0);
}
