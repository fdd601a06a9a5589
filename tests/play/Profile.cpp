// Who the player is, and what of it can be changed.
#include "PlayTest.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "home/profile/UserTitleListDialog.h"
#include "server/save/UserSaveData.h"

using namespace Game;

namespace {
// Opens the profile page of a new player and changes what stands on it by taps and typing. SetUp
// leads from the title through the home screen and the menu, so a test begins with the page open
// and the name すすまる. Change works one line of the page through its input window, and TextOf reads
// at once what is shown, so callers wait where an answer must come first.
struct ProfileTest : PlayTest {
    void SetUp() override {
        PlayTest::SetUp();
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
        Choose("メニュー");
        Choose("プロフィール");
        ASSERT_TRUE(Reads("連続ログイン"));
        Settle();
        Step(30);
    }
    // The field is found by the words it shows, so before has to be exactly what the line holds
    // now. After a refusal that is still the old text: the first test passes すすまる three times in a
    // row.
    void Change(const char* line, const std::string& before, const std::string& after) {
        Step(30); // another window may be closing
        Tap(std::string(line) + "/Change");
        Write(before, after);
        Choose("決定");
    }
    static std::string TextOf(const char* object) { return *Find(object)->Get<Text>()->text; }
};
} // namespace

TEST_F(ProfileTest, ANameIsTakenWhenItCanBeUsed) {
    Change("Card/Panel/Name", "すすまる", "　 ");
    Choose("閉じる"); // says that a name is needed
    Change("Card/Panel/Name", "すすまる", "公式運営");
    Choose("OK");
    ASSERT_TRUE(Reads("名前に使用できない文字が含まれています。"));
    Choose("OK");
    EXPECT_EQ(TextOf("Card/Panel/Name/Text"), "すすまる");
    // Ten letters are typed and eight are kept. The question already names the shortened form, so
    // he sees it before he agrees.
    Change("Card/Panel/Name", "すすまる", "とても長い名前のひと");
    ASSERT_TRUE(Reads("「とても長い名前の」に変更します"));
    Choose("OK");
    EXPECT_TRUE(WaitUntil([] { return TextOf("Card/Panel/Name/Text") == "とても長い名前の"; }));
    EXPECT_EQ(TextOf("Bar/Player/Name"), "とても長い名前の");
}

TEST_F(ProfileTest, ACommentIsTakenAtOnce) {
    Change("Comment", "よろしくお願いします", "始めたばかりです");
    EXPECT_TRUE(WaitUntil([] { return TextOf("Comment/Text") == "始めたばかりです"; }));
    Change("Comment", "始めたばかりです", "公式運営です");
    ASSERT_TRUE(Reads("コメントに使用できない文言が含まれています。"));
    Choose("OK");
    EXPECT_EQ(TextOf("Comment/Text"), "始めたばかりです");
}

TEST_F(ProfileTest, ATitleIsTakenAfterAQuestion) {
    Run(UserDataManager::Get()->RequestGetPresent(0, nullptr)); // there is one among them
    // The answer comes late so that the second tap falls into the wait for it. The count of one
    // dialog below shows that this tap opened no second list.
    server.Change(R"({"next": {"/user/title/list": {"delay": 0.3}}})");
    for (int impatience = 0; impatience < 2; ++impatience) {
        Tap("Card/Panel/Title/Change");
        Step(10);
    }
    Choose("眠そうな術士");
    EXPECT_EQ(Scenes::FindAll<UserTitleListDialog>().size(), 1u);
    Choose("いいえ");
    Choose("眠そうな術士");
    Choose("はい");
    EXPECT_TRUE(WaitUntil([&] { return !Shows("現在の称号"); })) << "the list goes by itself";
    EXPECT_EQ(TextOf("Card/Panel/Title/Text"), "眠そうな術士");
    EXPECT_EQ(TextOf("Bar/Player/Title"), "眠そうな術士");
}

TEST_F(ProfileTest, ThePlayerMovesToAnotherCountry) {
    const auto shows = [&](const char* country) { return TextOf("Middle/Name/Text") == country; };
    Tap("Country/Change");
    ASSERT_TRUE(Reads("魔女王 デライラ"));
    Settle();
    // The pages form a ring: from the first, ヴォルヴェルグ, left gives the last, right the first again,
    // and the swipe to the left the second, メルクーチェ.
    Tap("Middle/Left");
    EXPECT_TRUE(shows("プルトーラ")) << "before the first one comes the last";
    Step(10);
    Tap("Middle/Right");
    Step(10);
    Drag("Middle/Queen", "Middle/Left");
    EXPECT_TRUE(shows("メルクーチェ")) << "a swipe turns the page, too";
    Choose("国について");
    EXPECT_TRUE(Reads("珠の国"));
    Choose("とじる");
    Step(30);
    Key("Escape");
    ASSERT_TRUE(Reads("所属国 : ヴォルヴェルグ")) << "looking around changes nothing";
    Settle();
    Tap("Country/Change");
    ASSERT_TRUE(Reads("魔女王 デライラ"));
    Settle();
    Tap("Middle/Right");
    // Back and Escape arrive during this second of waiting. They must not add to the way back, or
    // the profile would be left, too.
    server.Change(R"({"next": {"/user/region/change": {"delay": 1}}})");
    Choose("この国に決める");
    Choose("はい");
    Tap("Footer/Back"); // the choice leads back by itself
    Key("Escape");
    EXPECT_TRUE(Reads("所属国 : メルクーチェ"));
}

TEST_F(ProfileTest, TheFiguresAreThoseOfTheMoment) {
    const auto change = Find("Card/Panel")->Find("Change");
    EXPECT_FALSE(change->IsActive()) << "favourites are chosen where all about a unit stands";
    change->SetActive(true);
    Step();
    Tap("Card/Panel/Change");
    EXPECT_TRUE(Reads("廃止予定"));
    Choose("OK");
    Step(30);
    Choose("コピー");
    EXPECT_EQ(Clipboard::Text(), UserSaveData::Get().userUniqueName);
    Choose("OK");
    auto& info = *UserDataManager::Get()->userInfoData;
    info.userApNow = 1;
    // Minutes are rounded up: 61 seconds show as 0:02, 60 as 0:01. The update time is set anew in
    // each round, so that no time has passed since the figure was written.
    for (auto& [seconds, text] : {std::pair{3600.f, "1:00"}, {61.f, "0:02"}, {60.f, "0:01"}, {0.f, "0:00"}}) {
        info.userApMaxRemain = seconds;
        info._lastUpdateTime = Clock::Now();
        Step();
        EXPECT_EQ(TextOf("Growth/Panel/Wait"), std::string("全回復まであと") + text);
    }
    info.userStoneCharge = 1234567;
    Choose("内訳");
    EXPECT_TRUE(Reads("有償分 1,234,567個"));
    EXPECT_TRUE(Reads("無償分から先に"));
}

TEST_F(ProfileTest, WhatIsBoughtAndSpentAboveItCountsAtOnce) {
    const auto player = UserDataManager::Get();
    Run(player->RequestPaymentAgeSave(3, nullptr));
    Run(player->RequestQuestStart(1, 1, 0, 1, nullptr));
    Run(player->RequestUserInfo(nullptr));
    const int stones = player->userInfoData->userStoneTotal;
    // Gives back a condition for WaitUntil. It holds the number by copy, because it is called
    // after this function has returned.
    const auto shows = [](int number) {
        return [=] { return TextOf("Wealth/Panel/Stones/Value") == std::to_string(number); };
    };
    Tap("Bar/Stones/Plus");
    Buy();
    AnswerStore("Yes");
    Choose("OK");
    EXPECT_TRUE(WaitUntil(shows(stones + 60)));
    Choose("とじる");
    Step(30);
    Tap("Bar/Ap/Plus");
    Choose("使う");
    Choose("はい");
    EXPECT_TRUE(WaitUntil(shows(stones + 60 - 50)));
}
