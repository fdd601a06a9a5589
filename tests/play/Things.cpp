// Lists of what a player owns and gets.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/files/Resources.h"
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/records/home/PresentListData.h"
#include "units/item/ItemListView.h"
#include "units/item/RewardIcon.h"
#include "units/item/WinRewardContent.h"

using namespace Game;

TEST_F(PlayTest, PresentsOfEveryKindHaveARow) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    const struct {
        int type, id;
        const char* name;
    } rows[] = {{2, 101, "灯蜜の小瓶"}, {3, 0, "ゴールド"}, {4, 5, "称号「砂の国の客人」"}, {5, 0, "スタンプカード"},
        {9, 0, "魔宝珠"}, {1, 999999, ""}, {2, 9999, ""}, {7, 1, ""}};
    std::vector<PresentData> presents;
    for (auto& row : rows) {
        PresentData& present = presents.emplace_back();
        present.itemType = ITEM_TYPE(row.type);
        present.itemId = row.id;
    }
    Choose("プレゼント");
    ASSERT_TRUE(Reads("/200"));
    const auto view = Find("PresentListDialog/Window/List")->Get<ItemListView>();
    int taken = -1;
    view->InitPresentList(presents, {this, [&](const Ref<ItemListContent>& row) { taken = row->contentId; }});
    Step(30);
    const auto content = view->Object()->Find("View/Content");
    ASSERT_EQ(content->ChildCount(), std::size(rows));
    for (size_t i = 0; i < std::size(rows); ++i)
        EXPECT_EQ(*content->Child(i)->Find("Words/Name")->Get<Text>()->text, rows[i].name) << i;
    Tap(*content->Child(1)->Find("Receive"));
    EXPECT_EQ(taken, 1);
    Step(10);
    Tap(*content->Child(2)->Find("Thing/ItemIcon"));
    EXPECT_TRUE(Reads("名前の上にかかげる肩書き")) << "what a title is";
}

TEST_F(PlayTest, ARewardThatStandsAloneTellsItsNumberOrItsKind) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    bool isLoaded = false;
    HomeSceneBase::scene()->LoadAllInventoryUnitIcon({this, [&] { isLoaded = true; }});
    ASSERT_TRUE(WaitUntil([&] { return isLoaded; }));
    const RewardIcon icons{Resources::Load<Template>("Item/Alone"), Resources::Load<Template>("Unit/RowIcon")};
    const struct {
        ItemTypeDataResponse reward;
        const char* words;
    } rows[] = {{{ITEM_TYPE::CHARACTER, 1006, 3}, "×3"}, {{ITEM_TYPE::ITEM, 101, 2000}, "×2,000"},
        {{ITEM_TYPE::ITEM, 101, -1}, "アイテム"}, {{ITEM_TYPE::USER_TITLE, 5, -1}, "称号"}};
    for (auto& [reward, words] : rows) {
        const auto place = SceneObject::Make("Here", HomeSceneBase::DialogCanvas()->Object());
        icons.Add(reward, place);
        Step();
        EXPECT_TRUE(Reachable(words)) << words;
        place->Destroy();
        Step();
    }
}

TEST_F(PlayTest, ARewardIsToldInALineForEachThing) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    const auto row =
        Resources::Load<Template>("Item/Reward")->Make<WinRewardContent>(HomeSceneBase::DialogCanvas()->Object());
    const auto shows = [&](const char* part) { return row->Object()->Find(part)->IsActive(); };
    row->SetReward(
        "10勝目", {{ITEM_TYPE::GOLD, 0, 1000}, {ITEM_TYPE::ITEM, 101, 2}, {ITEM_TYPE(7), 0, 1}}, true, false);
    Step(2);
    EXPECT_TRUE(Shows("ゴールド x1,000\n灯蜜の小瓶 x2"));
    EXPECT_EQ(row->Object()->Find("Things/Icons")->ChildCount(), 2u) << "nobody knows what the third one looks like";
    EXPECT_TRUE(shows("Own"));
    EXPECT_FALSE(shows("Received"));
    row->SetReward("11勝目", {}, false, true);
    EXPECT_FALSE(shows("Own"));
    EXPECT_TRUE(shows("Received"));
}
