// What a player sets, and what another device needs.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/app/PushNotifications.h"
#include "engine/files/Resources.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/LayoutFile.h"
#include "framework/sound/SoundUtil.h"
#include "home/top/ConfigDialog.h"
#include "home/top/PasscodeViewDialog.h"

using namespace Game;
using Kesh::SoundUtil;

namespace {
template <class Dialog> Ref<Dialog> MakeDialog(const char* path) {
    return HomeSceneBase::MakeDialog<Dialog>(Resources::Load<Template>(path));
}
} // namespace

TEST_F(PlayTest, SettingsOutliveTheGame) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    const auto open = [] {
        const auto dialog = MakeDialog<ConfigDialog>("UI/Dialog/ConfigDialog");
        dialog->task = HomeSceneBase::scene()->task();
        dialog->OpenWindow({0, 0}, nullptr);
    };
    open();
    ASSERT_TRUE(Reads("プッシュ通知"));
    Step(20);
    Tap("Music/Silent");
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
    EXPECT_EQ(SoundUtil::voiceVolume(), 1);
    EXPECT_FALSE(PushNotifications::IsOn());
    open();
    EXPECT_TRUE(Reads("OFF"));
}

TEST_F(PlayTest, EachHalfOfTheTransferCodeCanBeCopied) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    const auto dialog = MakeDialog<PasscodeViewDialog>("UI/Dialog/PasscodeViewDialog");
    dialog->SetPasscodeText("ABCDEFGH1234567");
    dialog->OpenWindow({0, 0}, nullptr);
    ASSERT_TRUE(Reads("ABCDEFGH"));
    Step(20);
    Tap("Id/Copy");
    EXPECT_EQ(Clipboard::Text(), "ABCDEFGH");
    Step(10);
    Tap("Password/Copy");
    EXPECT_EQ(Clipboard::Text(), "1234567");
    dialog->SetPasscodeText(""); // the server gave none
    EXPECT_FALSE(Shows("1234567"));
}
