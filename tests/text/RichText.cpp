/*
 * Checks how tagged text is split into parts that each have a color, size and boldness. Describe
 * turns the parsed text and its parts into one string, which the test compares with the expected
 * one for each source.
 */
#include "engine/text/RichText.h"

#include <gtest/gtest.h>

namespace {
// "plain{color}[size]*bold*" of every part, so that a case is one line.
std::string Describe(const RichText& rich) {
    std::string all;
    // A part stores only where it ends, so its beginning is the end of the part before.
    size_t begin = 0;
    for (const auto& [end, look] : rich.parts) {
        all += "(" + rich.text.substr(begin, end - begin);
        if (look.color) {
            all += " #";
            for (float channel : {look.color->r, look.color->g, look.color->b, look.color->a}) {
                char digits[3];
                // Adding 0.5 rounds to the nearest step: the alpha 80 in #F7b70080 comes back as
                // 80 despite the detour over a float.
                snprintf(digits, sizeof digits, "%02x", int(channel * 255 + 0.5f));
                all += digits;
            }
        }
        if (look.size) all += " " + std::to_string(int(*look.size));
        if (look.bold) all += " bold";
        all += ")";
        begin = end;
    }
    return all;
}
} // namespace

TEST(RichText, ResolvesTags) {
    // Even an empty source gives one part, "()". Where tags cross, as in
    // <b><color=red>x</b></color>, the bold pair counts and both color tags stay as text, the
    // first of them bold.
    const std::pair<const char*, const char*> cases[]{
        {"", "()"},
        {"ただの文", "(ただの文)"},
        {"攻撃力が<color=red>20%</color>上昇", "(攻撃力が)(20% #ff0000ff)(上昇)"},
        {"<color=#F7b70080>金</COLOR>", "(金 #f7b70080)"},
        {"<Color=yellow><SIZE=30>大<b>太</b></size>小</color>",
            "(大 #ffe27aff 30)(太 #ffe27aff 30 bold)(小 #ffe27aff)"},
        {"<color=red>赤<color=#00ff00>緑</color>赤</color>", "(赤 #ff0000ff)(緑 #00ff00ff)(赤 #ff0000ff)"},
        {"<color=#ff000000>消える</color>", "(消える #ff000000)"},
        // what is no tag, or has no partner, stays
        {"<color=red>開いたまま", "(<color=red>開いたまま)"},
        {"閉じるだけ</b>", "(閉じるだけ</b>)"},
        {"<i>x</i> 3 < 5 > 4 <", "(<i>x</i> 3 < 5 > 4 <)"},
        {"<color=#12345>x</color>", "(<color=#12345>x</color>)"},
        {"<color=#+12345>x</color>", "(<color=#+12345>x</color>)"},
        {"<size=-3>x</size><size=99999>y</size>", "(<size=-3>x</size><size=99999>y</size>)"},
        {"<b><color=red>x</b></color>", "(<color=red>x bold)(</color>)"},
        {"<<b>x</b>>", "(<)(x bold)(>)"},
        {"<b></b>", "()"},
    };
    for (auto [source, expected] : cases) EXPECT_EQ(Describe(RichText::Parse(source)), expected) << source;
}
