/*
 * Checks the text helpers on their edges: number ranges, cuts through an emoji, wide blanks,
 * escaping and colours. Positions and lengths count 16-bit units, although the texts themselves
 * are UTF-8.
 */
#include "engine/data/TextTools.h"

#include <gtest/gtest.h>

TEST(TextTools, ReadsNumbersAndNothingElse) {
    EXPECT_EQ(TextTools::ToNumber<int>(" +12\r"), 12);
    EXPECT_EQ(TextTools::ToNumber<int>("-2147483648"), INT32_MIN);
    EXPECT_EQ(TextTools::ToNumber<int64_t>("9007199254740993"), 9007199254740993);
    EXPECT_EQ(TextTools::ToNumber<float>("1.5"), 1.5f);
    // 2147483648 is one more than an int holds. An overflow gives no value, like text that is no
    // number.
    for (auto* text : {"", "  ", "12a", "1 2", "1.5", "0x10", "2147483648", "+-1", "一"})
        EXPECT_FALSE(TextTools::ToNumber<int>(text)) << text;
    for (auto* text : {"", "nan", "inf", "1e99", "1,5"}) EXPECT_FALSE(TextTools::ToNumber<float>(text)) << text;
}

TEST(TextTools, CountsAndCutsInSixteenBitUnits) {
    std::string text = "aあ😀b";
    // The emoji takes two units, the other three characters one each.
    EXPECT_EQ(TextTools::Length(text), 5u);
    EXPECT_EQ(TextTools::Length("\xFF\xE3\x81"), 2u); // damaged bytes end nothing

    struct Case {
        size_t from, length;
        std::string expected;
    };
    // The emoji covers units 2 and 3. A cut that ends between them leaves it out and one that
    // starts there takes it whole, so cuts at 3 neither lose nor double it.
    for (auto& [from, length, expected] : std::vector<Case>{
             {0, 2, "aあ"},
             {0, 3, "aあ"}, // half an emoji is none
             {3, 9, "😀b"}, // and the rest begins with it
             {0, 4, "aあ😀"},
             {4, 1, "b"},
             {2, 0, ""},
             {9, 9, ""},
         })
        EXPECT_EQ(TextTools::Cut(text, from, length), expected) << from << " " << length;
    EXPECT_EQ(TextTools::Cut(text, 1), "あ😀b");
}

TEST(TextTools, TrimsEveryKindOfBlank) {
    EXPECT_EQ(TextTools::Trim(" \t　名 前　\r\n"), "名 前");
    EXPECT_EQ(TextTools::Trim("　 　"), "");
}

TEST(TextTools, EscapesForAddresses) {
    // EscapeData is for a single value, so & and = are escaped too. EscapeText keeps them, as they
    // divide a whole address.
    EXPECT_EQ(TextTools::EscapeData("a-_.~ b&uuid=1%/火"), "a-_.~%20b%26uuid%3D1%25%2F%E7%81%AB");
    EXPECT_EQ(TextTools::EscapeText("name=火&x=1;/?:@&=+$,#[]!'()* %"), "name=%E7%81%AB&x=1;/?:@&=+$,#[]!'()*%20%25");
}

TEST(TextTools, WritesColoursInHex) {
    // Parts are rounded, 0.5 * 255 = 127.5 to 80, and limited to the range from 0 to 1 first.
    EXPECT_EQ(TextTools::ToHex({1, 0.5f, 0, 1}), "FF8000FF");
    EXPECT_EQ(TextTools::ToHex({2, -1, 0.999f, 0}), "FF00FF00");
}
