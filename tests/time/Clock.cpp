/*
 * Checks which date texts are read and that they all give the same moment.
 */
#include "engine/time/Clock.h"

#include <gtest/gtest.h>

TEST(Dates, AreReadInAllFormsThatTheServerSends) {
    const auto full = Clock::FromText("2019-05-03 14:07:09"), minutes = Clock::FromText("2019-05-03 14:07:00"),
               day = Clock::FromText("2019-05-03 00:00:00");
    ASSERT_TRUE(full && minutes && day);
    // Only differences are compared, so no time zone matters.
    EXPECT_EQ(*full - *day, std::chrono::seconds(14 * 3600 + 7 * 60 + 9));
    // Leading zeros, seconds and the time may be absent. A day that doesn't exist, such as
    // February 30, and trailing text give no date at all.
    const std::pair<const char*, std::optional<Clock::Time>> cases[] = {{"2019-5-3 14:7:9", full},
        {"2019/05/03 14:07:09", full}, {"2019/5/3 14:07", minutes}, {"2019-05-03", day}, {"2019/5/3", day},
        {"0000-00-00 00:00:00", std::nullopt}, {"2019-02-30", std::nullopt}, {"2019-05-03 14:07:09 x", std::nullopt},
        {"", std::nullopt}, {"null", std::nullopt}};
    for (auto& [text, time] : cases) EXPECT_EQ(Clock::FromText(text), time) << text;
    EXPECT_LT(Clock::yearOne, *day);
}
