// What waits for a player: presents, and the rewards of missions.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/data/Format.h"
#include "engine/files/Resources.h"
#include "engine/scene/LayoutFile.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "engine/ui/ScrollView.h"
#include "home/rewards/MissionListContent.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/home/PresentListData.h"
#include "units/item/RewardIcon.h"

using namespace Game;
using testing::Contains;

namespace {
// Plays the taking of presents and mission rewards through the screens, and compares what the
// player reads with the calls that reach the server and with the client's own records. The fixture
// brings him home before each test, and its helpers read badges or press a button and wait for the
// answer. Tests use server.Change to bend the next answer or to move the server's day, then go on
// as the player would. The last two fill a mission row by hand, to try values that no mission has
// to supply.
struct RewardTest : PlayTest {
    void SetUp() override {
        PlayTest::SetUp();
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
    }
    // A missing badge and an empty one both give "", so a test can compare with "" without caring
    // whether the badge exists.
    static std::string Badge(const std::string& of) {
        const auto badge = Scenes::Find(of + "/Face/Badge");
        return badge ? *badge->Find("Text")->Get<Text>()->text : "";
    }
    static bool CanTakeAll() { return Find("Footer/Action")->Get<PushZoomButton>()->Enable(); }
    // Leaves home for the shop and stays in its dialog, so it comes last in a test. OwnsUnits(6)
    // looks for "6 / 101".
    bool OwnsUnits(int number) { // as the shop tells
        Choose("ショップ");
        Choose("所持枠");
        return Reads(Format("{0} / 101", number));
    }
    // Fits only where this button takes the last reward of the tab. It waits for "take all" to go
    // dark, and with another reward left there that would not happen.
    void Take(const std::string& button) {
        Choose(button);
        ASSERT_TRUE(Reads("報酬を受け取りました"));
        Choose("OK");
        ASSERT_TRUE(WaitUntil([&] { return !Shows("報酬を受け取りました") && !CanTakeAll(); }));
    }
};

// A player who has gone on winning when he can't carry any more.
struct FullBox : PlayTest {
    void SetUp() override {
        PlayTest::SetUp();
        // Set before he enters, for the presents are given to him at the start. With the usual
        // seven they make the 3007 read below, far over the 200 shown as the limit.
        server.Change(R"({"start_presents": 3000})");
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
        Choose("プレゼント");
        ASSERT_TRUE(Reads("3007/200"));
    }
};
} // namespace

TEST_F(FullBox, ReachesTheLastOfThousandsWithAFewRows) {
    const auto list = Find("PresentListDialog/Window/List");
    // A row for each present would make 3007 children. Fewer than twenty means that the rows are
    // used again while the list scrolls.
    EXPECT_LT(list->Find("View/Content")->ChildCount(), 20u);
    // The order matters: the list comes to rest at 0, where the row of the last present is looked
    // for afterwards.
    for (const float position : {0.5f, 1.f, 0.f}) { // units and items share the rows
        list->Get<ScrollView>()->SetVerticalPosition(position);
        Step(3);
        EXPECT_EQ(LostPictures(), "");
    }
    // This is a copy, because taking the present changes the list, and its id is still needed to
    // prove that this very one has gone.
    const auto last = UserDataManager::Get()->presentListData->presentList.back();
    // Many rows have the same button, so the name of the unit picks the row. The last present has
    // to be a unit for this lookup.
    Choose("受取", MasterDataManager::GetMasterCharacterData(last.itemId)->unitName);
    ASSERT_TRUE(Reads("以下のプレゼントを受け取りました"));
    Choose("OK");
    EXPECT_TRUE(Reads("3006/200"));
    EXPECT_NE(UserDataManager::Get()->presentListData->presentList.back().userPresentBoxId, last.userPresentBoxId)
        << "another one was taken";
    Choose("すべて受取");
    ASSERT_TRUE(Reads("以下のプレゼントは受け取れませんでした"));
    Choose("OK");
}

TEST_F(RewardTest, PresentsAreTakenOneByOneAndAllAtOnce) {
    EXPECT_EQ(Badge("Presents"), "7");
    Choose("プレゼント");
    ASSERT_TRUE(Reads("7/200"));
    Choose("受取履歴");
    EXPECT_TRUE(Reads("まだありません"));
    Choose("OK");
    // The refusal holds for one call. The count stays at 7, and the same tap succeeds the second
    // time.
    server.Change(R"({"next": {"/present/get": {"code": "302"}}})");
    Choose("受取", "ゴールド");
    EXPECT_TRUE(Reads("受け取れませんでした</color>\n\n3,000ゴールド")) << "a refusal names it, too";
    Choose("OK");
    ASSERT_TRUE(Reads("7/200"));
    Choose("受取", "ゴールド");
    ASSERT_TRUE(Reads("3,000ゴールド"));
    Choose("OK");
    ASSERT_TRUE(Reads("6/200"));
    constexpr int dumpling = 601;
    server.Change(R"({"debug_paths": true})");
    // He holds 999 already, so the dumpling among the presents would be the thousandth and stays
    // behind: six presents become one. Setting the number to 1 later makes room for it.
    Run(UserDataManager::Get()->RequestDebugSetItem(dumpling, 999, nullptr));
    Choose("すべて受取");
    ASSERT_TRUE(Reads("魔宝珠 100個"));
    EXPECT_TRUE(Shows("称号「眠そうな術士」\n")) << "which title, and not how many";
    EXPECT_TRUE(Shows("受け取れませんでした</color>\n\n月見だんご")) << "nobody can carry a thousand of them";
    EXPECT_TRUE(Shows("場所が空くまで"));
    Choose("OK");
    ASSERT_TRUE(Reads("1/200"));
    Run(UserDataManager::Get()->RequestDebugSetItem(dumpling, 1, nullptr));
    Choose("すべて受取");
    Choose("OK");
    ASSERT_TRUE(Reads("0/200"));
    Choose("受取履歴");
    // The last digit of the minute is left out, so that the test may take up to ten minutes of
    // game time.
    EXPECT_TRUE(Reads("<color=yellow>2019-05-20 12:0"));
    EXPECT_TRUE(Shows("</color>\n月見だんご")) << "the last one comes first";
    Choose("OK");
    Choose("とじる");
    EXPECT_TRUE(WaitUntil([&] { return Badge("Presents").empty(); }));
    EXPECT_TRUE(Reads("14,000")) << "the header knows of the gold";
    EXPECT_TRUE(OwnsUnits(6)) << "one was among the presents";
}

TEST_F(RewardTest, EachTabGivesItsOwnRewards) {
    const auto player = UserDataManager::Get();
    DrawTwentyUnits();
    Choose("ミッション");
    ASSERT_TRUE(Reads("達成したミッション　　1/6"));
    // At noon exactly twelve hours remain, and a second later only eleven full ones.
    EXPECT_TRUE(WaitUntil([&] { return Shows("残り12時間") || Shows("残り11時間"); })) << "the day ends at midnight";
    server.Change(R"({"next": {"/mission/reward": {"code": "302"}}})");
    Choose("受取");
    ASSERT_TRUE(Reads("受け取れませんでした。"));
    Choose("OK");
    // Reading the calls also empties their list, so the refused call can't pass for the one
    // expected below.
    ServerCalls();
    Take("受取");
    EXPECT_THAT(ServerCalls(), Contains("/mission/reward"));
    constexpr int stone = 9;
    // Two draws of ten cost 500 stones each and the mission gives 10, which leaves 99,010.
    EXPECT_TRUE(WaitUntil([&] { return player->GetUserItemNum(stone) == 100000 - 2 * 500 + 10; }))
        << "as the details of a thing tell";
    EXPECT_EQ(Badge("Today"), "");
    EXPECT_EQ(Badge("Journey"), "1");

    Choose("今月");
    EXPECT_TRUE(CanTakeAll());
    Take("すべて受取");
    EXPECT_THAT(ServerCalls(), Contains("/mission/allreward"));
    Choose("実績");
    EXPECT_TRUE(CanTakeAll());
    Find("Root/List")->Get<ScrollView>()->SetVerticalPosition(0.5f);
    Step(10);
    constexpr size_t draws = 10; // the first achievement for them
    // Other rows have a button with the same text, so this one is found by its place in the list.
    Tap(*Find("List/View/Content")->Child(draws)->Find("Receive"));
    EXPECT_TRUE(Reads("報酬を受け取りました"));
    EXPECT_THAT(ServerCalls(), Contains("/achievement/reward"));
    Choose("OK");
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    Settle();
    // Five units at the start and the twenty drawn make 25.
    EXPECT_TRUE(OwnsUnits(25)) << "with those that came meanwhile";
}

TEST_F(RewardTest, TheMissionsOfADayBeginAnew) {
    const auto moveTo = [this](const std::string& time) {
        today = time;
        server.Change(R"({"now": ")" + today + R"("})");
    };
    Choose("ミッション");
    Take("受取");
    moveTo("2019-05-21 00:05:00"); // he is still here
    // The running game needs its own clock moved as well. Before the restart further down, moveTo
    // alone is enough.
    SetNow(today);
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(WaitUntil([&] { return Badge("Missions") == "1"; }));
    Settle();
    Choose("ミッション");
    Take("受取");
    moveTo("2019-05-22 12:00:00");
    Start();
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(WaitUntil([&] { return Badge("Missions") == "2"; })) << "and one for three days";
    // He was here on the 20th, the 21st and the 22nd, without a gap.
    EXPECT_EQ(UserDataManager::Get()->userInfoData->continuationPlayDays, 3);
}

TEST_F(RewardTest, OneUnitOrTitleNeedsNoNumber) {
    const auto parent = HomeSceneBase::DialogCanvas()->Object();
    const auto row = Resources::Load<Template>("Home/MissionRow")->Make<MissionListContent>(parent);
    const RewardIcon icons{Resources::Load<Template>("Item/Icon"), Resources::Load<Template>("Unit/RowIcon")};
    const struct {
        ITEM_TYPE type;
        int id, number;
        const char* text;
    } rewards[] = {{ITEM_TYPE::ITEM, 101, 1, "×1"}, {ITEM_TYPE::MAGIC_STONE, 0, 20, "×20"},
        {ITEM_TYPE::USER_TITLE, 9, 1, ""}, {ITEM_TYPE::CHARACTER, 1006, 1, ""}, {ITEM_TYPE::CHARACTER, 1006, 3, "×3"}};
    for (auto& [type, id, number, text] : rewards) {
        SCOPED_TRACE(Format("{0} x{1}", int(type), number));
        const auto place = SceneObject::Make("Place", parent);
        icons.Add({type, id, number}, place);
        // Only a visible text that begins with the sign counts, so a hidden one is the same as
        // none.
        const auto counts = [](const Ref<Text>& part) {
            return part->Object()->IsActive() && part->text->find("×") == 0;
        };
        const auto parts = place->GetAllBelow<Text>();
        const auto count = std::ranges::find_if(parts, counts);
        EXPECT_EQ(count == parts.end() ? "" : *(*count)->text, text);
        MissionData mission;
        mission.item_type = type;
        mission.item_id = id;
        mission.item_num = number;
        // The same row serves every reward, so a number left over from the one before would be
        // found here, as "×20" before the title.
        row->SetMission(0, mission);
        EXPECT_EQ(*row->Object()->Find("Count")->Get<Text>()->text, text);
    }
}

TEST_F(RewardTest, AMissionTellsHowLongItIsOpen) {
    const auto row =
        Resources::Load<Template>("Home/MissionRow")->Make<MissionListContent>(HomeSceneBase::DialogCanvas()->Object());
    const struct {
        int type, status, seconds;
        // Units are rounded down: 86399 seconds are 23 hours, and an hour later 22. The third row
        // ends one second past its time and still tells one minute. Status 2 and type 3 show no
        // time at all.
        const char *text, *anHourLater;
    } rows[] = {{1, 1, 86400, "残り期間 1日", "残り23時間"}, {1, 1, 86399, "残り23時間", "残り22時間"},
        {2, 1, 3599, "残り59分", "残り1分"}, {1, 2, 86400, "", ""}, {3, 1, 86400, "", ""}};
    for (auto& [type, status, seconds, text, anHourLater] : rows) {
        MissionData mission;
        mission.mission_type = type;
        mission.item_type = ITEM_TYPE::GOLD;
        mission.status = status;
        mission.transmission_term_remain = seconds;
        row->SetMission(0, mission);
        const auto wait = row->Object()->Find("Wait")->Get<Text>();
        EXPECT_EQ(*wait->text, text);
        Clock::Skip(3600);
        Step();
        EXPECT_EQ(*wait->text, anHourLater);
    }
    const auto thing = row->Object()->Find("Thing");
    EXPECT_EQ(Vector2(thing->Child(0)->Position()), thing->Rectangle().Center());
}
