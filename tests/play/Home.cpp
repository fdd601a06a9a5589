// The home screen: its unit, its menu, and the way out.
#include "PlayTest.h"
#include "engine/draw/Image.h"
#include "framework/sound/SoundUtil.h"

using namespace Game;
using Kesh::SoundUtil;

namespace {
struct HomeTest : PlayTest {
    void SetUp() override {
        PlayTest::SetUp();
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
    }
    void Back() {
        Key("Escape");
        Step(20);
    }
};
} // namespace

TEST_F(HomeTest, TheFavouriteUnitSpeaks) {
    EXPECT_TRUE(Find("Figure/Picture")->Get<Image>()->sprite);
    const auto spoken = [] { return SoundUtil::GetSoundPlayer()->soundChannelVoice->IsPlayingAnySound(); };
    EXPECT_FALSE(spoken());
    Tap("Root/Unit");
    EXPECT_TRUE(spoken());
    Choose("ショップ");
    EXPECT_TRUE(Reads("所持枠"));
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}

TEST_F(HomeTest, TheMenuLeadsToAllThatExists) {
    const struct {
        const char *entry, *shows;
        bool isPage = false; // the back key closes it
    } rows[] = {{"アイテム", "月見だんご"}, {"設定", "プッシュ通知"}, {"データ引継ぎ", "パスワード"},
        {"ヘルプ", "ヘルプ", true}, {"特定商取引法", "資金決済法", true}};
    for (auto& [entry, shows, isPage] : rows) {
        SCOPED_TRACE(entry);
        Choose("メニュー");
        ASSERT_TRUE(Reads("タイトルへもどる"));
        Choose(entry);
        ASSERT_TRUE(Reads(shows));
        Step(30);
        Back(); // a window is open
        EXPECT_FALSE(Shows("タイトルに戻りますか？"));
        if (!isPage) Choose("とじる");
        Step(30);
    }
    Choose("メニュー");
    Choose("タイトルへもどる");
    EXPECT_TRUE(Reads("タップしてスタート"));
}

TEST_F(HomeTest, TheBackKeyAsksBeforeItLeaves) {
    Back();
    ASSERT_TRUE(Reads("タイトルに戻りますか？"));
    Choose("いいえ");
    Step(30);
    EXPECT_FALSE(Shows("タイトルに戻りますか？"));
    EXPECT_TRUE(IsHome());
    Back();
    Choose("はい");
    EXPECT_TRUE(Reads("タップしてスタート"));
}
