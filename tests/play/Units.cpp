// Icons of units, and all that there is to say about one.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/scene/LayoutFile.h"
#include "engine/scene/Scenes.h"
#include "units/detail/HomeUnitDetailScene.h"
#include "units/icon/UnitIcon.h"

using namespace Game;
using enum UnitIconBase::IconType;
using Tag = UnitIconBase::ProtectionTag;

namespace {
// Prepares a grid on the home screen's canvas. Put fills it with icons of the player's units,
// which the tests then change directly or open as a player would.
struct UnitTest : PlayTest {
    Ref<SceneObject> grid;
    void SetUp() override {
        PlayTest::SetUp();
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
        Run(UserDataManager::Get()->RequestAlbumListData(nullptr));
        bool isLoaded = false;
        HomeSceneBase::scene()->LoadAllInventoryUnitIcon({this, [&] { isLoaded = true; }});
        // The flag is a local one that the callback sets, so the wait also keeps it alive until
        // then.
        ASSERT_TRUE(WaitUntil([&] { return isLoaded; }));
        grid = Resources::Load<Template>("Control/List")->Make(HomeSceneBase::DialogCanvas()->Object());
        grid->SetSize({720, 1100});
    }
    // Takes a position in the player's list, not an id. The status goes in before InitIcon, which
    // shows it.
    Ref<UnitIcon> Put(size_t unit) {
        const auto icon = Resources::Load<Template>("Unit/Icon")->Make<UnitIcon>(grid->Find("View/Content"));
        icon->SetStatus(*UserDataManager::Get()->GetUserCharacterList().at(unit));
        icon->InitIcon();
        return icon;
    }
};
} // namespace

TEST_F(UnitTest, AnIconTellsItsPartInADeckAndWhyItCantBeChosen) {
    const auto icon = Put(0);
    // Describes the icon in one line: a leader with a frame gives "Outer Tag:LEADER ", and a faded
    // body adds "pale" at the end. Parts that are switched off are skipped.
    const auto marks = [&] { // what lies on the icon
        std::string shown;
        for (const char* part : {"Outer", "Remove", "Tag", "Protection"}) {
            const auto mark = icon->Object()->Find(part);
            if (!mark->IsActive()) continue;
            const auto words = mark->Find("Text");
            shown += std::string(part) + (words ? ":" + *words->Get<Text>()->text : "") + " ";
        }
        return shown + (icon->Object()->Find("Body")->Get<CanvasGroup>()->alpha < 1 ? "pale" : "");
    };
    const struct {
        UnitIconBase::IconType type;
        const char* marks;
    } parts[] = {{MEMBER, "Outer "}, {LEADER, "Outer Tag:LEADER "}, {SELECTED_MEMBER, "Outer Remove "},
        {SELECTED_LEADER, "Outer Tag:LEADER "}, {MEMBER_COST_OVER, "Outer Tag:COST OVER "},
        {COST_OVER, "Tag:COST OVER pale"}, {SAME_NAME, "Tag:同名編成中 pale"}, {NORMAL, ""}};
    // One icon takes on all the types in turn, so a mark left over from the type before would
    // show. NORMAL stands last and must clear everything.
    for (auto& part : parts) {
        icon->SetMemberTag(part.type, true);
        EXPECT_EQ(marks(), part.marks);
    }
    icon->SetMemberTag(LEADER, false);
    EXPECT_EQ(marks(), "Tag:LEADER ") << "no frame without a word for it";

    icon->SetProtectionTag(Tag::LV_MAX);
    // Showing the unit again must not drop the tag. Only setting NONE takes it away.
    icon->InitIcon();
    EXPECT_EQ(marks(), "Protection:Lv最大 pale") << "stays when the unit is shown anew";
    icon->SetProtectionTag(Tag::NONE);
    EXPECT_EQ(marks(), "");
}

TEST_F(UnitTest, AListIsSortedByOneValueAfterTheOther) {
    std::vector<Ref<UnitIcon>> icons;
    for (int level : {5, 7, 5}) {
        // size() is read before the icon is added and again after it: positions 0, 1, 2 in the
        // player's list become ids 1, 2, 3, with levels 5, 7, 5.
        icons.push_back(Put(icons.size()));
        icons.back()->Status.userCharacterId = icons.size();
        icons.back()->Status.lvNow = level;
    }
    const auto order = [&](bool isAscending, std::vector<SortType> by) {
        UnitIcon::SortByStatusTypeList(icons, isAscending, by);
        std::string ids;
        for (auto& icon : icons) ids += std::to_string(icon->Status.userCharacterId);
        return ids;
    };
    using enum SortType;
    // PLAYER_LV decides nothing here, so the level does: 1 and 3 with level 5, then 2 with level
    // 7. The id settles the tie.
    EXPECT_EQ(order(true, {PLAYER_LV, UNIT_LV_NOW, UNIT_UNIQUE_ID}), "132");
    EXPECT_EQ(order(false, {UNIT_LV_NOW, UNIT_UNIQUE_ID}), "231") << "the second value turns around, too";
    // The last sorting has left the icons as 2, 3, 1, so these lines mean ids 2, 3 and 1.
    // Ascending, the two SR come first, 1 with evolution 0 before 2 with evolution 1, then the SSR
    // 3.
    icons[0]->Status.rarity = RARITY::SR, icons[0]->Status.evolution = 1;
    icons[1]->Status.rarity = RARITY::SSR, icons[1]->Status.evolution = 0;
    icons[2]->Status.rarity = RARITY::SR, icons[2]->Status.evolution = 0;
    EXPECT_EQ(order(true, {UNIT_RARITY}), "123");
}

TEST_F(UnitTest, AllAboutAUnitLiesOverTheScreen) {
    const auto icon = Put(1);
    icon->SetDefaultLongTapUnitDetail();
    icon->Status.lvNow = 20;
    // Exactly the experience at which level 20 begins, so the gauge must stand at 0.
    icon->Status.exp = MasterCharacterCardData::GetNeedExpFromUnitLv(20);
    const auto open = [&] {
        Step(2);
        // Held for 40 steps before it is released, because the details open on a long tap.
        Press("UnitIcon");
        Step(40);
        Release();
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Buttons")); }));
        Step(40);
    };
    // Both must be gone: the blocker could still catch taps after the scene itself has ended.
    const auto isClosed = [] { return !*HomeUnitDetailScene::instance && !Scenes::Find("TouchBlocker"); };
    open();
    EXPECT_TRUE(Shows("スキル1"));
    EXPECT_TRUE(Shows("親密度"));
    EXPECT_EQ(Find("Level/Gauge/Bar/Fill")->AnchorMax().x, 0) << "a level that has just begun";
    // The player's own record, not the icon's copy of the values. The server's answers show up in
    // it, and it is put back on the icon near the end.
    const auto unit = icon->Status.GetUserCharacterData();
    for (bool isLocked : {true, false}) {
        Tap("Buttons/Lock");
        EXPECT_TRUE(WaitUntil([&] { return unit->lockUnit == isLocked; }));
        Step(30); // a second tap must not follow at once
        EXPECT_EQ(Find("Buttons/Lock/Symbol")->Get<Image>()->sprite->name,
            isLocked ? "UI/Symbol/Locked" : "UI/Symbol/Unlocked");
    }
    ASSERT_FALSE(unit->favorite);
    Tap("Buttons/Favourite");
    EXPECT_TRUE(WaitUntil([&] { return unit->favorite; }));
    Step(20);
    // Throws away the calls made so far, so that the check below sees just those of the second
    // tap.
    ServerCalls();
    Tap("Buttons/Favourite");
    Step(20);
    EXPECT_THAT(ServerCalls(), testing::IsEmpty()) << "somebody has to be the favourite";
    Choose("プロフィール");
    Step(10);
    EXPECT_TRUE(Shows("メッセージ"));
    EXPECT_FALSE(Shows("スキル1"));

    Tap("Buttons/Look");
    Step(30);
    EXPECT_FALSE(Scenes::Find("Buttons")) << "the picture alone";
    const auto picture = Find("Picture/Frame");
    Drag("Gestures", "UnitIcon");
    EXPECT_EQ(picture->Position(), Vector3()) << "it fits, and stays in the middle";
    Key("Escape");
    Step(8);
    // Asks what a tap at the lock button would really hit. The button may be visible while
    // something else lies in front or while it is still moving.
    const auto isReached = [] {
        const auto front = Input::ObjectAt(ScreenPointOf("Buttons/Lock"));
        return front && front->IsBelow(*Find("Buttons"));
    };
    EXPECT_FALSE(isReached()) << "it still slides";
    // Together with the 8 steps above, 30 steps after the key the buttons can be used again.
    Step(22);
    EXPECT_TRUE(isReached());
    Key("Escape");
    EXPECT_TRUE(WaitUntil(isClosed));
    EXPECT_TRUE(IsHome());

    // A unit made up from its kind alone, with no record among the player's. The details then
    // offer neither the lock nor training.
    icon->SetStatus(*UserCharacterCardData::GetDummyData(*icon->Status.GetMasterCharacterData(), 1));
    open();
    EXPECT_FALSE(Scenes::Find("Lock")) << "it is not the player's";
    EXPECT_FALSE(Reachable("強化"));
    Tap("Buttons/Close");
    EXPECT_TRUE(WaitUntil(isClosed));

    // Back to the player's own unit, for which the ways in the footer exist again.
    icon->SetStatus(*unit);
    open();
    const auto isOpen = [](const char* way) { return Find(way)->Get<PushZoomButton>()->Enable(); };
    EXPECT_TRUE(isOpen("Footer/Training") && isOpen("Footer/SkillUp"));
    EXPECT_FALSE(isOpen("Footer/Evolution")) << "it has much to learn";
    Choose("強化");
    EXPECT_TRUE(Reads("タップして素材を選ぶ"));
}
