/*
 * Checks where lines break, how large and where the text ends up, and how bytes map to points and
 * back. A layout is first given text and format with Set and then a box with Fit; the results are
 * read as lines, which are ranges of glyphs, and glyphs, which know their byte offset. Most
 * expected numbers follow from two measures: a Japanese character is as wide as the font size, and
 * a line is 1.3 times as high.
 */
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

namespace {
std::vector<std::string> LinesOf(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (const auto& line : layout.Lines()) {
        const size_t begin = layout.Glyphs()[line.begin].offset;
        // A line ends where the next one's first glyph begins; the last line has no such glyph and
        // ends with the text.
        const size_t end = line.end < layout.Glyphs().size() ? layout.Glyphs()[line.end].offset : layout.Text().size();
        lines.push_back(layout.Text().substr(begin, end - begin));
        // A line break belongs to the line that it ends. Without it, a blank line reads as "".
        if (lines.back().ends_with('\n')) lines.back().pop_back();
    }
    return lines;
}

TextLayout Laid(std::string_view text, TextFormat format, Vector2 box) {
    TextLayout layout;
    // Fit works on what Set has stored, so the order matters.
    layout.Set(text, format);
    layout.Fit(box);
    return layout;
}
} // namespace

TEST(TextLayout, BreaksLinesByJapaneseRules) {
    using Lines = std::vector<std::string>;
    // At size 20, a width of 100 holds five characters. "いろはにちょっと" would break before the small ょ,
    // so ち moves down with it and four stay. An ideographic space may hang over as a sixth, and a
    // width of 0 still takes one character per line.
    const std::tuple<const char*, float, Lines> cases[]{
        {"", 100, {""}},
        {"通信に失敗しました", 100, {"通信に失敗", "しました"}},
        {"一行目\n\n三行目", 1000, {"一行目", "", "三行目"}},
        {"終わり\n", 1000, {"終わり", ""}},
        // no line begins with a small kana, a long-vowel mark or a closing sign, and none ends with an opening one
        {"いろはにちょっと", 100, {"いろはに", "ちょっと"}},
        {"いろはサーバー", 80, {"いろは", "サーバー"}},
        {"いろはにほ。へと", 100, {"いろはに", "ほ。へと"}},
        {"いろはに「ほへ」", 100, {"いろはに", "「ほへ」"}},
        // numbers and words stay whole, unless they are longer than the line; blanks hang over its end
        {"合計は12345です", 100, {"合計は", "12345です"}},
        {"now or never", 80, {"now or ", "never"}},
        {"あいうえお　かき", 100, {"あいうえお　", "かき"}},
        {"WWWWWWWWWW", 60, {"WWW", "WWW", "WWW", "W"}},
        {"<size=40>大大</size>小小", 100, {"大大小", "小"}},
        {"狭い", 0, {"狭", "い"}},
    };
    for (const auto& [text, width, lines] : cases)
        EXPECT_EQ(LinesOf(Laid(text, {.size = 20}, {width, 100})), lines) << text;
    // Without wrapping, nine characters stay on one line of 180 though the box is only 50 wide.
    EXPECT_EQ(
        LinesOf(Laid("通信に失敗しました", {.size = 20, .wraps = false}, {50, 100})), Lines{"通信に失敗しました"});
    EXPECT_EQ(LinesOf(Laid("<b>名</b>", {.isRich = false}, {500, 100})), Lines{"<b>名</b>"});
}

TEST(TextLayout, EndsLinesBetweenPhrases) {
    using Lines = std::vector<std::string>;
    // Two lines of 26 fill 52 exactly, so a third has no room there, while 100 has room for three.
    constexpr float high = 100, twoLines = 52;
    // The first box holds 19 characters, yet the line ends after 18, since the next one would tear
    // 演奏会 apart. In a width of 130, the phrases of "白い花が咲いた庭で会おう" need three lines; where only two
    // fit, it is cut into six and six.
    const std::tuple<TextAlign, const char*, Vector2, Lines> cases[]{
        {TextAlign::left, "メルクーチェとクラルの仲間が、合同で演奏会をひらきます。", {380, high},
            {"メルクーチェとクラルの仲間が、合同で", "演奏会をひらきます。"}},
        {TextAlign::left, "メルクーチェとクラルの仲間が、合同で演奏会をひらきます。\n\n港が凍りません。", {460, high},
            {"メルクーチェとクラルの仲間が、合同で", "演奏会をひらきます。", "", "港が凍りません。"}},
        {TextAlign::left, "観客席に降りるため、会場がまぶしくなります。", {320, high},
            {"観客席に降りるため、", "会場がまぶしくなります。"}},
        // a phrase that is longer than the line ends it after a word
        {TextAlign::left, "データを保存できませんでした。", {210, high}, {"データを保存", "できませんでした。"}},
        {TextAlign::left, "旅がはじまりました", {140, high}, {"旅が", "はじまりました"}},
        {TextAlign::left, "しばらくお待ちください", {180, high}, {"しばらく", "お待ちください"}},
        {TextAlign::left, "一緒に行きましょう", {160, high}, {"一緒に", "行きましょう"}},
        {TextAlign::left, "しずかな、おひとり様", {180, high}, {"しずかな、", "おひとり様"}},
        // a word is torn only where there is no room for another line
        {TextAlign::left, "白い花が咲いた庭で会おう", {130, high}, {"白い花が", "咲いた庭で", "会おう"}},
        {TextAlign::left, "白い花が咲いた庭で会おう", {130, twoLines}, {"白い花が咲い", "た庭で会おう"}},
        // in the middle they are about equally long, too
        {TextAlign::center, "名前に使用できない文字が含まれています。\n入力し直してください。", {360, high},
            {"名前に使用できない", "文字が含まれています。", "入力し直してください。"}},
        {TextAlign::center, "現在は、このガチャをこれ以上引くことは出来ません。", {345, high},
            {"現在は、このガチャを", "これ以上引くことは出来ません。"}},
        {TextAlign::center, "通信に失敗しました", {60, high}, {"通信に", "失敗し", "ました"}},
        {TextAlign::center, "通信に失敗しました", {180, high}, {"通信に失敗しました"}},
    };
    // Filling the first line of the centered "名前に使用できない文字が含まれています。" would split it into 12 and 8
    // characters; 9 and 11 are closer.
    for (const auto& [align, text, box, lines] : cases)
        EXPECT_EQ(LinesOf(Laid(text, {.size = 20, .align = align}, box)), lines) << text;
}

TEST(TextLayout, AlignsInBothDirections) {
    // Two characters take 40 of 100 and leave 60: none, half or all of it goes to the left.
    // Vertically, one line of 26 leaves 74.
    for (auto [align, left] : {std::pair{TextAlign::left, 0.f}, {TextAlign::center, 30.f}, {TextAlign::right, 60.f}}) {
        for (auto [vertical, top] :
            {std::pair{VerticalAlign::top, 0.f}, {VerticalAlign::middle, 37.f}, {VerticalAlign::bottom, 74.f}}) {
            auto layout = Laid("漢字", {.size = 20, .align = align, .vertical = vertical}, {100, 100});
            EXPECT_FLOAT_EQ(layout.Lines()[0].left, left);
            EXPECT_FLOAT_EQ(layout.Lines()[0].top, top);
            // Glyph places already include the line's offset, so they count from the box and not
            // from the line.
            EXPECT_FLOAT_EQ(layout.Glyphs()[1].place.x, left + 20);
        }
    }
}

TEST(TextLayout, PrefersTheSizeThatItsLinesTake) {
    TextLayout layout;
    layout.Set("通信に失敗しました\n<size=40>大</size>", {.size = 20, .lineSpacing = 1.5f});
    EXPECT_FLOAT_EQ(layout.PreferredSize().x, 180);
    // Line spacing counts for every line but the last: 39 for the first and plain 52 for the large
    // one, 91 together.
    EXPECT_FLOAT_EQ(layout.PreferredSize().y, 20 * 1.3f * 1.5f + 40 * 1.3f);
    const Vector2 narrow = layout.PreferredSize(100);
    EXPECT_FLOAT_EQ(narrow.x, 100);
    // At a width of 100 the first sentence takes two lines, so the height is 2 * 39 + 52 = 130.
    EXPECT_FLOAT_EQ(narrow.y, 2 * 20 * 1.3f * 1.5f + 40 * 1.3f);
    layout.Fit(narrow);
    EXPECT_EQ(layout.Lines().size(), 3u) << "a text fits into the box that it asked for";
}

TEST(TextLayout, WorksOutNothingAgainWhenNothingChanged) {
    TextLayout layout;
    // Set and Fit return whether they had anything to do.
    EXPECT_TRUE(layout.Set("通信に失敗しました", {}));
    EXPECT_TRUE(layout.Fit({100, 100}));
    EXPECT_FALSE(layout.Set("通信に失敗しました", {}));
    EXPECT_FALSE(layout.Fit({100, 100}));
    EXPECT_TRUE(layout.Fit({100, 200}));
    EXPECT_TRUE(layout.Set("通信に失敗しました", {.size = 30}));
    // The box is the same as before, but the new size has made the old fit worthless.
    EXPECT_TRUE(layout.Fit({100, 200}));
}

TEST(TextLayout, ShrinksToItsBox) {
    TextFormat format{.size = 40, .smallest = 10};
    auto sizeIn = [&](Vector2 box) {
        auto layout = Laid("通信に失敗", format, box);
        return layout.SizeOf(layout.Glyphs()[0]);
    };
    // Five characters of 40 are exactly 200 wide, and 52 is below 60, so nothing shrinks.
    EXPECT_FLOAT_EQ(sizeIn({200, 60}), 40);
    EXPECT_FLOAT_EQ(sizeIn({120, 40}), 24); // one line of 24, as two lines of 24 would be too high
    // The smallest size is kept even though a line of 10 is 13 high and the box only 10.
    EXPECT_FLOAT_EQ(sizeIn({20, 10}), 10);
    format.wraps = false;
    // With no wrapping, the width alone decides: 100 / 5 = 20, however high the box is.
    EXPECT_FLOAT_EQ(sizeIn({100, 500}), 20);
}

TEST(TextLayout, FindsPlacesOfBytesAndBytesAtPoints) {
    auto layout = Laid("通信に失敗\nabc", {.size = 20}, {60, 200}); // 通信に / 失敗 / abc
    ASSERT_EQ(layout.Lines().size(), 3u);
    // Each Japanese character takes three bytes, so 9 is the start of 失敗, 15 the line break and 16
    // the "a". An empty range gives a place without width, and offset 9 belongs to the second line
    // rather than the end of the first.
    for (auto [offset, x, line] : {std::tuple{size_t(0), 0.f, 0}, {3, 20, 0}, {9, 0, 1}, {15, 40, 1}, {16, 0, 2}}) {
        const Rect place{x, float(line) * 26, 0, 26};
        EXPECT_EQ(layout.PlacesOf(offset, offset), std::vector{place}) << offset;
        EXPECT_EQ(layout.OffsetAt({x + 2, place.y + 5}), offset);
    }
    // A range over a break gives one rectangle per line: two characters on the first, one on the
    // second.
    EXPECT_EQ(layout.PlacesOf(3, 12), (std::vector<Rect>{{20, 0, 40, 26}, {0, 26, 20, 26}}));
    // A range that ends exactly at the break adds no empty rectangle on the next line.
    EXPECT_EQ(layout.PlacesOf(3, 9), (std::vector<Rect>{{20, 0, 40, 26}}));
    EXPECT_EQ(layout.OffsetAt({1000, 5}), 9u) << "what is typed after a broken line stands after its last character";
    // Points beyond the text are drawn to its nearest end instead of failing.
    EXPECT_EQ(layout.OffsetAt({1000, 1000}), layout.Text().size());
    EXPECT_EQ(layout.OffsetAt({-5, -5}), 0u);
}
