/*
 * Pins down how Format fills numbered places with texts, numbers and times. What it cannot fill
 * stays in the result as written, so a bad pattern is visible instead of being an error.
 */
#include "engine/data/Format.h"

#include <gtest/gtest.h>

TEST(Format, FillsPlacesInTheirStyles) {
    enum class Rank { c, b, a };
    struct Case {
        std::string result, expected;
    };
    // Halves are rounded away from zero by their decimal digits: 1.005 gives 1.01 although the
    // double lies slightly below it. A result of zero loses its minus, as -0.04 shows. Filled-in
    // text is not searched again, so the {1} inside an argument stays.
    for (auto& [result, expected] : std::vector<Case>{
             {Format("{0}と{1}と{0}", "火", std::string("水")), "火と水と火"},
             {Format("ID_{0}_{1:00}", 'R', 7), "ID_R_07"},
             {Format("{0:d4}-{1:d2}", 2019, 5), "2019-05"},
             {Format("chara{0:00000}/{1}", 42, Rank::a), "chara00042/2"},
             {Format("{0:00}", -5), "-05"},
             {Format("{0:#,0}位 {1:#,0} {2:#,0}", 1234567, 0, -999), "1,234,567位 0 -999"},
             {Format("{0:#,0}", std::numeric_limits<int64_t>::min()), "-9,223,372,036,854,775,808"},
             {Format("{0:0,000}", 12), "0,012"},
             {Format("[{0:#,#}][{0:#####}][{1:#####}]", 0, 123456), "[][][123456]"},
             {Format("x{0:0.00} x{1:0.0}", 1.125f, 9.96), "x1.13 x10.0"},
             {Format("{0:0.00} {1:0} {2:0.0}", 1.005, 2.5f, -0.04f), "1.01 3 0.0"},
             {Format("{0} {1} {2} {3}", 1500.f, 0.3f, -2.5, 1e9f), "1500 0.3 -2.5 1000000000"},
             {Format("{0:0.00}", std::numeric_limits<float>::infinity()), "inf"},
             {Format("{{\"data\":{0}}}", "[1]"), "{\"data\":[1]}"},
             {Format("{0} {{0}}"), "{0} {{0}}"},
             {Format("100%s %n {0}", "%d{1}", "x"), "100%s %n %d{1}"},
             {Format("{1} {9999999999999999999999} {-1} {} {x {0", 5), "{1} {9999999999999999999999} {-1} {} {x {0"},
             {Format("{0:what} {0:d999999999}", 5), "{0:what} {0:d999999999}"},
         })
        EXPECT_EQ(result, expected);
}

TEST(Format, WritesTimesInTheLocalZone) {
    // The fields run from seconds to years; months count from 0 and years from 1900, so 4 and 119
    // mean May 2019.
    auto time = Clock::FromLocal({0, 5, 9, 3, 4, 119, 0, 0, 0, 0, nullptr});
    EXPECT_EQ(Format("{0}{1:M/d HH:mm}まで", "本戦終了", time), "本戦終了5/3 09:05まで");
    EXPECT_EQ(Format("{0:yyyy-MM-dd HH:mm:ss}", time), "2019-05-03 09:05:00");
}
