// Lists of units: what each purpose marks and leaves out, the order that the player chose, and the album.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/core/Screen.h"
#include "engine/data/Format.h"
#include "engine/files/Resources.h"
#include "engine/scene/LayoutFile.h"
#include "engine/scene/Scenes.h"
#include "server/masters/MasterDataManager.h"
#include "server/save/UserSaveData.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "units/list/UnitListView.h"

using namespace Game;
using Tag = UnitIconBase::ProtectionTag;

namespace {
// Looks at unit lists in two ways: MakeList builds one alone on the home screen's canvas, while
// other tests reach a list through the menus. Shown turns its content into one line of text, so
// order, marks and omissions are compared at once.
struct UnitListTest : PlayTest {
    Ref<UnitListView> list;
    void Choose(const std::string& words) {
        PlayTest::Choose(words);
        Step(30); // the next tap would come too soon
    }
    // Sets the number before Enter, since the units are given when the account is made. They come
    // on top of the five that fight, so 6 makes 11.
    void EnterWith(int moreUnits) { // one of each kind, from the first on
        server.Change(R"({"start_units": )" + std::to_string(moreUnits) + "}");
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
    }
    void MakeList() {
        // The callback writes to this local variable, so the function must not end before it has
        // run. The icons have to be loaded before the list shows any.
        bool isLoaded = false;
        HomeSceneBase::scene()->LoadAllInventoryUnitIcon({this, [&] { isLoaded = true; }});
        ASSERT_TRUE(WaitUntil([&] { return isLoaded; }));
        list = Resources::Load<Template>("Unit/List")->Make<UnitListView>(HomeSceneBase::DialogCanvas()->Object());
        Step();
    }
    // From the top, as kinds; those that can't be chosen with the number of the reason.
    std::string Shown() const {
        // A unit is written as its kind and a space, a marked one with its reason: "1002!5 " is
        // kind 1002, barred by tag 5.
        std::string text;
        for (auto& unit : list->displayIconList()) {
            text += std::to_string(unit->Status.masterCharacterId);
            if (unit->protectionTag != Tag::NONE) text += "!" + std::to_string(int(unit->protectionTag));
            text += " ";
        }
        return text;
    }
    static size_t Icons() { return Scenes::FindAll<UnitIcon>().size(); }
};
} // namespace

TEST_F(UnitListTest, EachPurposeTellsWhatCantBeChosen) {
    EnterWith(6);
    MakeList();
    const auto& units = UserDataManager::Get()->GetUserCharacterList();
    // There are two of kind 1003. find returns the first, so the order of the list decides which
    // one is meant.
    const auto unit = [&](int kind) { // the one that he began with, which fights
        return *std::ranges::find(units, kind, &UserCharacterCardData::unitMasterId);
    };
    // Each of these changes gives one unit a reason to be barred: favourite shows up as 2, locked
    // as 3, full experience as 5 and finished skills as 6. They are made in the game's own data,
    // with no request to the server.
    unit(1001)->favorite = true;
    unit(1101)->lockUnit = true;
    unit(1002)->unitExp = 1 << 30;
    unit(1102)->skillLv = {5, 5, 5, 5};
    UnitIconStatus base;
    base.SetStatus(*unit(1003));

    list->SetInventoryListFromPossessionList(units);
    // The plain list marks nothing. In the lists below, marked units move behind the free ones.
    EXPECT_EQ(Shown(), "1001 1101 1002 1102 1003 1003 1103 1005 1006 1008 1017 ");
    list->SetInventoryListFromUnitTrainingBase(units);
    EXPECT_EQ(Shown(), "1001 1101 1102 1003 1003 1103 1005 1006 1008 1017 1002!5 ");
    list->SetInventoryListFromSkillUpBase(units);
    EXPECT_EQ(Shown(), "1001 1101 1002 1003 1003 1103 1005 1006 1008 1017 1102!6 ");
    list->SetInventoryListFromEvolutionBase(units);
    EXPECT_EQ(Shown(), "1001 1002 1003 1003 1005 1006 1017 1101!7 1102!7 1103!7 1008!7 ");
    list->SetInventoryListFromSkillUpMaterial(units, base);
    EXPECT_EQ(Shown(), "1003 ") << "only others of its kind";
    list->SetInventoryListFromUnitTrainingMaterial(units, base);
    // The base itself is left out. The other 1003 is free but barred as the same kind (4), and the
    // rest of the deck is barred for fighting (1).
    EXPECT_EQ(Shown(), "1002 1102 1103 1001!2 1101!3 1003!4 1005!1 1006!1 1008!1 1017!1 ");
    list->SetInventoryListFromSellUnit(units);
    // Without a base nothing is left out: one 1003 can be sold, and the other is barred because it
    // fights.
    EXPECT_EQ(Shown(), "1002 1102 1003 1103 1001!2 1101!3 1003!1 1005!1 1006!1 1008!1 1017!1 ");

    // Two are chosen, 1103 first and 1002 second, which gives 1002 the index 1. With no more room,
    // the free units get tag 8, the chosen ones stay unmarked, and a unit with a reason keeps it.
    list->SetSelectedIndexList({unit(1103)->userCharacterId, unit(1002)->userCharacterId});
    list->SetProtectionTag(0, true);
    EXPECT_EQ(Shown(), "1002 1102!8 1003!8 1103 1001!2 1101!3 1003!1 1005!1 1006!1 1008!1 1017!1 ") << "it is full";
    EXPECT_EQ(list->GetListUnit(unit(1002)->userCharacterId)->selectedIndex, 1);
}

TEST_F(UnitListTest, TheOrderAndTheFilterStayAsTheyWereChosen) {
    EnterWith(60);
    // Fetches the list anew each time, because a restart builds other screens and the old
    // reference would point to a list that is no longer shown.
    const auto open = [&] {
        Choose("デッキ");
        Choose("クエストデッキ");
        ASSERT_TRUE(Reads("◆クエストデッキ"));
        Settle();
        Tap("Places/0/DeckIcon");
        ASSERT_TRUE(Reads("メンバー選択"));
        Step(30);
        list = Scenes::FindAll<UnitListView>().at(0);
    };
    open();
    Choose("属性順");
    Choose("コスト順");
    Choose("とじる");
    // Checked with the direction still untouched. The filter and the turned order come after it,
    // so a failure tells which of them went wrong.
    EXPECT_TRUE(Shown().starts_with("1006 1003 1005 1017 1004 1008 ")) << "the members, then the cheapest";
    Choose("絞り込み");
    Tap("Rarities/Choices/SSR/Choice");
    Choose("とじる");
    Tap("Order");
    EXPECT_TRUE(Shown().ends_with(" 2001 1016 1007 1001 ")) << Shown();
    EXPECT_TRUE(Reads("(10)"));
    // What the player sees is kept as text, and after the restart the same line must come out.
    const std::string shown = Shown();
    const auto comeBack = [&] {
        Start();
        Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
        Settle();
    };
    comeBack();
    open();
    EXPECT_EQ(Shown(), shown);
    EXPECT_TRUE(Shows("コスト順"));
    comeBack();
    // Each rarity has its own bit. With only the bit of NONE set no unit passes, and the list has
    // to say so. It is set after the restart and before the list is opened, which reads it.
    UserSaveData::GetUserLocalSetting().deckSettingUnitFilter.rarityFilter = 1 << int(RARITY::NONE);
    open();
    EXPECT_TRUE(Shows("該当する契約者はいません"));
}

TEST_F(UnitListTest, AThousandUnitsNeedOnlyTheIconsThatAreSeen) {
    EnterWith(1000);
    MakeList();
    const auto& units = UserDataManager::Get()->GetUserCharacterList();
    int64_t tapped = 0;
    list->_iconCallback = {this, [&](auto& icon) { tapped = icon->Status.userCharacterId; }};
    // More than a thousand units are listed, but icons exist only for the part in view and are
    // given other units as the list scrolls.
    list->SetInventoryListFromPossessionList(units);
    Step();
    const size_t icons = Icons();
    EXPECT_LT(icons, 70u);
    // Position 0 is the lower end, where the last unit lies.
    list->Object()->GetBelow<ScrollView>(true)->SetVerticalPosition(0);
    Step(2);
    EXPECT_LE(Icons(), icons);
    // The expected unit comes from the full list, not from an icon. If no icon has been given that
    // unit after scrolling, nothing is tapped, tapped stays 0 and the check below fails.
    const auto last = list->displayIconList().back()->Status;
    for (auto& icon : Scenes::FindAll<UnitIcon>())
        if (icon->Status.userCharacterId == last.userCharacterId) Tap(*icon->Object());
    EXPECT_EQ(tapped, last.userCharacterId);
}

TEST_F(UnitListTest, NoWindowEndsInTheMiddleOfFigures) {
    EnterWith(100);
    MakeList();
    list->SetInventoryListFromPossessionList(UserDataManager::Get()->GetUserCharacterList());
    const auto view = list->Object()->Find("List/View");
    // Heights from 640 to 856 in steps of 6, so that the lower edge of the view crosses the rows
    // at many places.
    for (float height = 640; height < 860; height += 6) {
        Screen::SetSize({360, height});
        Step(2);
        for (auto& icon : Scenes::FindAll<UnitIcon>()) {
            const auto figures = icon->Object()->Find("Body/Value");
            // Goes through world coordinates, as figures and view each measure from their own
            // origin. The result is the height above the view's lower edge, negative below it.
            const auto above = [&](Vector2 place) { // the view's lower edge
                return view->ToLocal(figures->ToWorld(Vector3(place))).y - view->Rectangle().y;
            };
            const Rect area = figures->Rectangle();
            // The figures must lie wholly on one side of the edge. From 2 to 14 or from -14 to -2
            // is fine; from -3 to 9 they would be cut.
            EXPECT_TRUE(above(area.Min()) >= 0 || above(area.Max()) <= 0) << height;
        }
    }
}

TEST_F(UnitListTest, TheAlbumShowsEveryKind) {
    EnterWith(3);
    Choose("メニュー");
    Choose("図鑑");
    ASSERT_TRUE(Reads("取得済み"));
    Settle();
    // Kinds without an album number don't count towards the total. The 8 are the three given here
    // and the five of the beginning, all of different kinds.
    const auto kinds = std::ranges::count_if(
        MasterDataManager::Get()->masterCharacterListData->cardList, [](auto& kind) { return kind.albumId > 0; });
    EXPECT_TRUE(Shows(Format("8/{0}", int(kinds))));
    EXPECT_TRUE(Shows("未取得"));
    Tap("Line/Icons/UnitIcon"); // the first one
    EXPECT_TRUE(Reads("黒鉄の騎士ガルド"));
    Settle();
    Key("Escape");
    Step(60);
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}

// A unit's details open with one tap. No unit may lie where they have their buttons: a second tap would choose another
// favourite, and the old one could be sold then.
TEST_F(UnitListTest, NobodyLiesWhereTheDetailsHaveTheirButtons) {
    EnterWith(12);
    HomeSceneBase::NextScene<HomeUnitMenuSceneTask>();
    Choose("契約者一覧");
    for (const Vector2 size : {Vector2{360, 640}, Vector2{360, 780}, Vector2{480, 640}}) {
        SCOPED_TRACE(size.x / size.y);
        Screen::SetSize(size);
        Step(2);
        // Gathered below AllUnits before the details open, so that no icon of theirs gets among
        // them.
        const auto icons = Find("AllUnits")->GetAllBelow<UnitIcon>();
        // Makes sure that at(4) exists and that there are enough icons for the comparison to mean
        // something.
        ASSERT_GT(icons.size(), 10u);
        Tap(*icons.at(4)->Object());
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Buttons/Favourite")); }));
        Step(30);
        for (const char* name : {"Buttons/Lock", "Buttons/Favourite"})
            for (auto& icon : icons) {
                const auto button = Find(name);
                const Rect area = icon->Object()->Rectangle(), own = button->Rectangle();
                // Both corners are brought into the button's own space, so that icon and button
                // are compared on one scale even if their canvases differ.
                const Vector2 low = button->ToLocal(icon->Object()->ToWorld(area.Min()));
                const Vector2 high = button->ToLocal(icon->Object()->ToWorld(area.Max()));
                // Two areas overlap if they do so in both directions. Edges that merely touch are
                // allowed: an icon that begins at 100 beside a button that ends at 100 passes.
                EXPECT_FALSE(low.x < own.Max().x && own.x < high.x && low.y < own.Max().y && own.y < high.y) << name;
            }
        Key("Escape");
        // The details must be gone before the next size, or the next tap would meet them instead
        // of the list.
        ASSERT_TRUE(WaitUntil([] { return !Scenes::Find("Buttons/Favourite"); }));
        Step(30);
    }
}
