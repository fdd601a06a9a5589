// What a player sets, and what another device needs.
#include "PlayTest.h"
#include "engine/app/PushNotifications.h"
#include "engine/input/Clipboard.h"
#include "framework/sound/SoundUtil.h"

using namespace Game;
using Kesh::SoundUtil;

// Changes settings and copies the transfer code through the menu, then checks the sound, the
// notifications and the clipboard themselves. A restart in between proves that the settings were
// saved and not just kept in memory.
TEST_F(PlayTest, SettingsOutliveTheGame) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    const auto open = [&] {
        Settle();
        Choose("メニュー");
        Choose("設定");
    };
    open();
    ASSERT_TRUE(Reads("プッシュ通知"));
    Step(20);
    Tap("Music/Silent");
    // A tap lands in the middle of the slider, hence 0.5, with a little tolerance for where
    // exactly it falls.
    Tap("Effects/Slider"); // in the middle
    Choose("ON");
    EXPECT_EQ(SoundUtil::bgmVolume(), 0);
    EXPECT_NEAR(SoundUtil::seVolume(), 0.5f, 0.01f);
    Choose("とじる");
    EXPECT_TRUE(WaitUntil([&] { return !Shows("プッシュ通知"); }));

    Start();
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    EXPECT_EQ(SoundUtil::bgmVolume(), 0);
    EXPECT_NEAR(SoundUtil::seVolume(), 0.5f, 0.01f);
    // Nobody touched the voices, so they keep their full volume.
    EXPECT_EQ(SoundUtil::voiceVolume(), 1);
    EXPECT_FALSE(PushNotifications::IsOn());
    open();
    EXPECT_TRUE(Reads("OFF"));
}

TEST_F(PlayTest, EachHalfOfTheTransferCodeCanBeCopied) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    Choose("メニュー");
    Choose("データ引継ぎ");
    ASSERT_TRUE(Reads("パスワード"));
    Step(20);
    // The id has eight characters and the password seven. Different lengths show that each button
    // copies its own half.
    for (auto& [line, length] : {std::pair{"Id", 8}, {"Password", 7}}) {
        Tap(std::string(line) + "/Copy");
        EXPECT_EQ(Clipboard::Text().size(), size_t(length));
        EXPECT_TRUE(Shows(Clipboard::Text()));
        Step(10);
    }
}
