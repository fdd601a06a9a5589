// The home screen: its unit, its menu, and the way out.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Image.h"
#include "framework/sound/SoundUtil.h"
#include "harness/TestBrowser.h"
#include "home/announce/InfoArea.h"
#include "server/player/SecondsSince.h"
#include "server/records/home/HomeInfoData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UnseenStamps.h"
#include "server/save/UserSaveData.h"

using namespace Game;
using Kesh::SoundUtil;

namespace {
// Each test on this fixture is already at home when its body begins. Tests that need greetings or
// a date from the first start take PlayTest and enter by themselves.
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
    // Takes two local points one unit apart and returns their distance along x in the world, which
    // follows the picture's scale: scaled to 1.5 it is 1.5 times as wide as at 1.
    const auto width = [] {
        const auto picture = Find("Figure/Picture");
        return picture->ToWorld(Vector2(1, 0)).x - picture->ToWorld(Vector2()).x;
    };
    const float usual = width();
    Press("Root/Unit");
    Step(10);
    EXPECT_GT(width(), usual * 1.01f) << "it answers the finger while it breathes";
    Release();
    EXPECT_TRUE(spoken());
    Choose("ショップ");
    EXPECT_TRUE(Reads("所持枠"));
    Choose("もどる");
    EXPECT_TRUE(IsHome());
    Settle();
    Choose("お知らせ");
    EXPECT_TRUE(Reads("お知らせはありません"));
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}

TEST_F(HomeTest, TheMenuOpensWindowsAndPages) {
    const struct {
        const char *entry, *shows;
        bool isPage = false; // the back key closes it
    } rows[] = {{"アイテム", "月見だんご"}, {"設定", "プッシュ通知"}, {"データ引継ぎ", "パスワード"},
        {"ヘルプ", "ヘルプ", true}, {"利用規約", "利用規約", true},
        {"プライバシーポリシー", "プライバシーポリシー", true}, {"特定商取引法", "資金決済法", true},
        {"クレジット", "クレジット", true}, {"コピーライト", "コピーライト", true}};
    for (auto& [entry, shows, isPage] : rows) {
        SCOPED_TRACE(entry);
        Choose("メニュー");
        Choose(entry);
        // Five of the entries, ヘルプ among them, look for the very words of their menu entry, so a
        // menu still standing could pass the check by itself.
        Step(30); // the menu has gone
        ASSERT_TRUE(Reads(shows));
        Back(); // a window is open
        EXPECT_FALSE(Shows("タイトルに戻りますか？"));
        // A window stays open on the back key and raises no question about the title, so it needs
        // its own button. A page has been closed by Back already.
        if (!isPage) Choose("とじる");
        Step(30);
    }
}

TEST_F(HomeTest, TheMenuLeadsToScreensAndOutOfTheGame) {
    const struct {
        const char *entry, *shows;
        // Tapped in order until home is back. The prologue needs two, since スキップ is followed by
        // スキップする.
        std::vector<const char*> wayBack;
    } rows[] = {{"プロフィール", "連続ログイン", {"もどる"}}, {"国の選択", "魔女王 デライラ", {"もどる"}},
        {"図鑑", "取得済み契約者", {"もどる"}}, {"プロローグ", "ログ", {"スキップ", "スキップする"}}};
    for (auto& [entry, shows, wayBack] : rows) {
        SCOPED_TRACE(entry);
        Choose("メニュー");
        Choose(entry);
        ASSERT_TRUE(Reads(shows));
        Settle();
        for (const char* step : wayBack) Choose(step);
        ASSERT_TRUE(IsHome());
        Settle();
        Step(30);
    }
    TestBrowser browser;
    for (auto& [entry, address] : {std::pair{"お問い合わせ", "mailto:"}, {"公式サイト", "https://gloamrift.example"}}) {
        Choose("メニュー");
        Choose(entry);
        EXPECT_THAT(browser.Opened(), testing::StartsWith(address));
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

// What opens by itself is closed in a few taps, and whatever has no window of its own waits in the present box.
TEST_F(PlayTest, FewThingsStandBeforeHomeAndNoGiftIsLost) {
    server.Change(R"({"greets": true})");
    const struct {
        const char* day;
        // In the order in which they open. Each is awaited and closed before the next, and an
        // unlisted one would still lie above the present box.
        std::vector<const char*> greetings;
    } days[] = {{"2019-05-20", {"旅立ちボーナス", "九つ目の灯から、お手紙です", "ランク戦 開催中"}},
        {"2019-05-21", {"旅立ちボーナス"}}, {"2019-05-22", {"旅立ちボーナス", "雨の灯環戦、開幕"}},
        {"2019-05-23", {"旅立ちボーナス", "ランク戦 開催中"}}};
    // Doubles as the mark of the first round, when a name must be entered instead of tapping to
    // start. It only grows, so the value 7 never returns.
    int presents = 7; // for a new player
    for (auto& [day, greetings] : days) {
        SCOPED_TRACE(day);
        today = day + std::string(" 18:30:00");
        server.Change(Format(R"({"now": "{0}"})", today));
        Start();
        presents == 7 ? Enter("すすまる") : Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
        for (const char* greeting : greetings) {
            ASSERT_TRUE(Reads(greeting)) << greeting;
            Settle();
            // The announcements are a screen that is left by もどる, the other greetings are windows
            // with とじる.
            Choose(Shows("もどる") ? "もどる" : "とじる");
            Step(30);
        }
        ASSERT_TRUE(IsHome());
        Settle();
        Step(60);
        Choose("プレゼント");              // nothing lies above it
        // The first day adds 6 and each later one 7, so the box has to read 13, 20, 27 and 34 of
        // 200.
        presents += presents == 7 ? 6 : 7; // with yesterday's mission
        EXPECT_TRUE(Reads(Format("{0}/200", presents)));
    }
}

// On the way home, an answer is lost after the one that tells of the bonus.
TEST_F(PlayTest, TheLoginBonusComesUntilItHasBeenSeen) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    const struct {
        const char *day, *call;
        int before = 0; // of the same name, on the same way
    } days[] = {
        {"2019-05-21", "/achievement/list"}, {"2019-05-22", "/charcard/album"}, {"2019-05-23", "/mission/list", 1}};
    for (auto& [day, call, before] : days) {
        SCOPED_TRACE(call);
        today = day + std::string(" 18:30:00");
        server.Change(Format(R"({"greets": true, "now": "{0}"})", today));
        // For the last row this sends {"next": {"/mission/list": {"status": 0, "after": 1}}}: one
        // call of that name is answered as usual and the second is lost. With 0 the first one is
        // lost.
        server.Change(
            R"({"next": {")" + std::string(call) + R"(": {"status": 0, "after": )" + std::to_string(before) + "}}}");
        Start();
        Choose("タップしてスタート");
        // The lost answer leads back to the title, and the second attempt meets a server that has
        // already told of the bonus once. It must show all the same, because the player has not
        // seen it.
        Choose("タイトルへ");
        Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
        ASSERT_TRUE(Reads("旅立ちボーナス"));
        Choose("とじる");
        ASSERT_TRUE(WaitUntil([this] { return !Shows("旅立ちボーナス"); }));
        Settle();
        HomeSceneBase::BackToHomeScene();
        Settle();
        Step(60);
        EXPECT_FALSE(Shows("旅立ちボーナス"));
    }
}

// The home screen looks for news when the presents close.
TEST_F(PlayTest, WhatItAsksForInterruptsNoTap) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    server.Change(R"({"greets": true})");
    Run(UserDataManager::Get()->RequestHomeInfo(nullptr));
    UnseenStamps::Forget(); // he has been greeted today
    auto& seen = UserSaveData::GetUserLocalSetting();
    seen.prev_announce_id = seen.rankMatchStartId = 100'000;
    Choose("プレゼント");
    const auto before = UserDataManager::Get()->homeInfoData;
    server.Change(R"({"next": {"/home/info": {"delay": 2}}})");
    Choose("とじる");
    ASSERT_TRUE(WaitUntil([] { return bool(Reachable("ガチャ")); }));
    Pause(0.7f);
    // The finger goes down before the delayed answer comes and is lifted after it. If the news
    // covered or rebuilt the screen meanwhile, the tap would be lost and 詳細 would not appear.
    PressAt(ScreenPointOf(*Reachable("ガチャ")));
    ASSERT_TRUE(WaitUntil([&] { return UserDataManager::Get()->homeInfoData != before; }));
    Step(2);
    Release();
    EXPECT_TRUE(Reads("詳細"));
}

TEST_F(PlayTest, AnnouncementsStandInTheirTabs) {
    server.Change(R"({"greets": true})");
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Choose("とじる");
    ASSERT_TRUE(Reads("九つ目の灯から、お手紙です"));
    Settle();
    Choose("九つ目の灯から、お手紙です");
    ASSERT_TRUE(Reads("返事を書きたい方は")) << "what the list does not show";
    Choose("とじる");
    Choose("ガチャ");
    EXPECT_TRUE(Reads("灯環のガチャについて"));
    EXPECT_FALSE(Shows("九つ目の灯から、お手紙です"));
    Choose("その他");
    EXPECT_TRUE(Reads("遊び方のコツ"));
}

TEST_F(PlayTest, BannersFollowEachOtherAndLeadSomewhere) {
    server.Change(R"({"greets": true})");
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Choose("とじる");
    ASSERT_TRUE(Reads("九つ目の灯から、お手紙です"));
    Settle();
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    Settle();
    Choose("とじる"); // a new season of matches
    Step(30);
    // The index of the front dot among its siblings stands for the banner on show, so comparing it
    // tells whether the banner has turned.
    const auto front = [] { return Find("Dots/Front")->SiblingIndex(); };
    const auto view = Find("Banner/View");
    // Counted at rest. While a banner turns, the old picture may still hang in the view beside the
    // new one, so the count is compared only after thirty steps.
    const size_t first = front(), pictures = view->ChildCount();
    Tap("Banner/Next");
    EXPECT_NE(front(), first);
    Step(30);
    EXPECT_EQ(view->ChildCount(), pictures) << "the old picture has gone";
    Tap("Banner/Previous");
    EXPECT_EQ(front(), first);
    Step(30);
    const struct {
        const char *words, *back;
    } places[] = {{"×500", "もどる"}, {"第1節", "トップ"}, {"◆満月杯ルール", "もどる"}, {"煙突の向こうまで", "もどる"}};
    for (size_t i = 0; i < 4; ++i) {
        OpenBanner(i);
        ASSERT_TRUE(Reads(places[i].words));
        Settle();
        Choose(places[i].back);
        ASSERT_TRUE(IsHome());
        Settle();
        Step(30);
    }
    // The letter opens over the list of announcements, so one tap closes the letter and another
    // leaves the list.
    OpenBanner(4); // the letter
    ASSERT_TRUE(Reads("返事を書きたい方は")) << "opens at once";
    Step(30);
    Choose("とじる");
    Choose("もどる");
    ASSERT_TRUE(IsHome());
}

TEST_F(HomeTest, ABannerStaysUnderTheFingerAndGoesWithWhatItTellsOf) {
    HomeInfoData& info = *UserDataManager::Get()->homeInfoData;
    // term_remain counts from the last update, not from now. If ten seconds have passed since
    // then, now + 4 is 14 and the second banner ends in about four seconds.
    const int now = int(SecondsSince(info._lastUpdateTime));
    info.announceMessageList = {
        {.announce_message_id = 1, .announce_kind = 10, .jump_id = "18", .jump_param = "1"}, // has no end
        {.announce_message_id = 2, .announce_kind = 10, .jump_id = "18", .jump_param = "2", .term_remain = now + 4}};
    const auto banner = Find("Lower/Banner")->Get<InfoArea>();
    banner->OnBegin();
    banner->changeBannerTime = 1;
    Step(30);
    PressAt(ScreenPointOf(*Find("Banner/Touch")));
    // If it turned under the finger, the tap would open the second banner, whose param 2 leads to
    // バトルデッキ instead.
    Step(90);
    Release();
    EXPECT_TRUE(Reads("アシストデッキ")) << "the first one";
    Choose("とじる");
    EXPECT_TRUE(WaitUntil([=] { return !banner->Object()->Find("Dots")->IsActive(); })) << "the other one is over";
}

TEST_F(HomeTest, ASingleBannerHasNowhereToTurn) {
    UserDataManager::Get()->homeInfoData->announceMessageList = {
        {.announce_kind = 10, .jump_id = "18", .jump_param = "1", .term_remain = 1000}};
    const auto banner = Find("Lower/Banner")->Get<InfoArea>();
    banner->OnBegin();
    for (const char* part : {"Previous", "Next", "Dots"}) EXPECT_FALSE(banner->Object()->Find(part)->IsActive());
    const size_t pictures = Find("Banner/View")->ChildCount();
    banner->changeBannerTime = 0.1f;
    Step(10);
    EXPECT_EQ(Find("Banner/View")->ChildCount(), pictures) << "it follows itself";
    Tap("Banner/Touch");
    EXPECT_TRUE(Reads("アシストデッキ"));
}

TEST_F(HomeTest, WhatIsSoldOnceTakesItsBannerWithIt) {
    server.Change(R"({"greets": true})");
    Run(UserDataManager::Get()->RequestPaymentAgeSave(3, nullptr));
    const auto banners = [] { return Find("Lower/Banner")->Find("Dots")->ChildCount(); };
    // Written anew in each round. After the loop it holds the count from before the second
    // article, which has to take exactly one banner away, while the first only has to change the
    // count.
    size_t before = 0;
    for (const char* article : {"魔宝珠 60個 : 120円", "旅のはじまりセット : 120円"}) {
        before = banners();
        Tap("Stones/Plus");
        Buy(article);
        AnswerStore("Yes");
        Choose("OK");
        Choose("とじる");
        EXPECT_TRUE(WaitUntil([&] { return banners() != before; })) << article;
        Step(30);
    }
    EXPECT_EQ(banners(), before - 1);
}

TEST_F(HomeTest, SomeBannersOpenPagesOrNothingAndOneLetsTheDeviceForget) {
    auto& banners = UserDataManager::Get()->homeInfoData->announceMessageList;
    banners.clear();
    // The place in this list is the index that OpenBanner takes below, so the order matters: 0
    // asks about the reset, 1 to 6 must not call the server, 7 and 8 open a page each.
    for (auto& [place, param] : {std::pair{"99", "2"}, {"5", "0"}, {"14", "0"}, {"16", "-1"}, {"18", "3"}, {"99", "6"},
             {"x", "1"}, {"18", "1"}, {"18", "2"}})
        banners.push_back({.announce_message_id = int(banners.size()),
            .announce_kind = 10,
            .jump_id = place,
            .jump_param = param,
            .term_remain = 1000});
    Find("Lower/Banner")->Get<InfoArea>()->OnBegin();
    // Empties the record of calls made so far, so that the check below sees only what the six
    // banners cause.
    ServerCalls();
    for (size_t i = 1; i < 7; ++i) OpenBanner(i);
    Step(30);
    EXPECT_THAT(ServerCalls(), testing::IsEmpty());
    for (auto& [banner, page] : {std::pair{7, "アシストデッキ"}, {8, "バトルデッキ"}}) {
        OpenBanner(size_t(banner));
        EXPECT_TRUE(Reads(page));
        Choose("とじる");
        Step(30);
    }

    auto& seen = UserSaveData::GetUserLocalSetting();
    seen.rankMatchStartId = 10003;
    // The answer that keeps the value comes first. The check at the head of the second round
    // proves that it changed nothing, and the reset then leaves 10000.
    for (const char* answer : {"そのまま", "リセット"}) {
        EXPECT_EQ(seen.rankMatchStartId, 10003);
        OpenBanner(0);
        ASSERT_TRUE(Reads("現在の rankMatchStartId = 10003\nリセットしますか？"));
        Choose(answer);
        ASSERT_TRUE(WaitUntil([this] { return !Shows("リセットしますか"); }));
    }
    EXPECT_EQ(seen.rankMatchStartId, 10000);
}
