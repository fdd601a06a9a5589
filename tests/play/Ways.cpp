// The ways between the screens: no button is there for nothing.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/core/Screen.h"
#include "engine/draw/SceneWalk.h"
#include "engine/scene/Scenes.h"
#include "framework/sound/SoundUtil.h"
#include "home/announce/InformationSceneTask.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "home/top/HomeTopScene.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "quest/select/QuestModeSelectSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "server/save/UserSaveData.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "ui/button/FlickInput.h"
#include "ui/sound/SEID.h"
#include "ui/sound/SoundUISE.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"

using namespace Game;

namespace {
// A wrapper with one fixed signature, void(), for each task type, so the ways to different screens
// can stand in one array of plain function pointers.
template <class Task> void GoTo() {
    HomeSceneBase::NextScene<Task>();
}
// Three tests below walk this table from front to back and open each screen on top of the one
// before, without going home in between. The order is therefore part of what is tested, and a
// screen added here is taken up by all three.
constexpr void (*screens[])() = {GoTo<InformationSceneTask>, GoTo<SelectMissionSceneTask>,
    GoTo<HomeUnitUserInfoSceneTask>, GoTo<HomeUnitSelectCountrySceneTask>, GoTo<HomeUnitMenuSceneTask>,
    GoTo<HomeUnitAlbumSceneTask>, GoTo<HomeDeckSettingSceneTask>, GoTo<QuestModeSelectSceneTask>,
    GoTo<QuestStageSelectSceneTask>, GoTo<QuestSupporterSelectSceneTask>, GoTo<HomeUnitSelectMatchTypeSceneTask>,
    GoTo<HomeUnitSelectGachaSceneTask>, GoTo<ShopEntranceSceneTask>, GoTo<SelectPastRecordSceneTask>};

// The result is one path in each line, and an empty string when there is none. Comparing it with
// "" makes a failed test print the very buttons that lack an action.
std::string ButtonsWithoutAWay() { // some areas only take swipes
    std::string paths;
    // A button passes with either of two things: an onClickAction, or being a FlickInput.
    for (auto& button : Scenes::FindAll<PushAnimationButtonBase>())
        if (!button->onClickAction && !As<FlickInput>(button)) paths += button->Object()->Path() + "\n";
    return paths;
}

// A text rather than a list of boxes, so that two states compare with one EXPECT_EQ and a
// difference shows the object by its path.
std::string Places() { // of all that is drawn, each in a line
    std::string places;
    const auto look = [&](Graphic& graphic, const View& view) {
        const Box place = view.Around();
        places += Format("{0}: {1} to {2}, {3} to {4}\n", graphic.Object()->Path(), place.left, place.right, place.top,
            place.bottom);
    };
    // The walk starts from the screen size of this moment, so a call after Screen::SetSize
    // measures against the new size.
    for (auto& root : SceneWalk::Roots()) SceneWalk::Through(root, Screen::Size(), look);
    return places;
}
} // namespace

// Home is looked at first, as it is not in the table; then each screen is looked at after it has
// opened.
TEST_F(PlayTest, EveryButtonLeadsSomewhere) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    EXPECT_EQ(ButtonsWithoutAWay(), "");
    for (auto* open : screens) {
        Settle();
        open();
        Settle();
        // Some frames more after the settling, so that buttons which a screen makes or fills a
        // little later are looked at as well.
        Step(30);
        EXPECT_EQ(ButtonsWithoutAWay(), "");
    }
}

TEST_F(PlayTest, AScreenOutlivesAnotherShapeOfItsWindow) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    for (auto* open : screens) {
        Settle();
        open();
        Settle();
        Step(30);
        const std::string before = Places();
        // The list is built once, before the loop changes anything, so its second entry is still
        // the size from the start. The window goes to 960 by 540 and back again, and all must then
        // lie exactly where it lay before.
        for (const Vector2 size : {Vector2(960, 540), Screen::Size()}) {
            Screen::SetSize(size);
            // Frames after each of the two sizes let the screen take on the first shape before the
            // second one undoes it.
            Step(2, 0);
        }
        EXPECT_EQ(Places(), before);
    }
}

// From each screen to the next one, and all of them once more on the way back.
TEST_F(PlayTest, EveryScreenLeadsBackToTheOneBeforeIt) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    UserSaveData::GetUserLocalSetting().assistDeckIntroFlag = 1; // he knows what a notice would tell him
    // Looks up the scene anew at each call, so the same lambda names the screen before and after a
    // change.
    const auto here = [] { return HomeSceneBase::scene()->Object()->Name(); };
    std::vector<std::string> way;
    for (auto* open : screens) {
        Settle();
        // The name is kept before the next screen opens, so entry i is the place from which
        // screens[i] was reached. The first is home, and the last one opened is not in the list.
        way.push_back(here());
        open();
    }
    // The last entry is where the current screen must lead back to. It is dropped only after the
    // step has been checked.
    for (; !way.empty(); way.pop_back()) {
        Settle();
        SCOPED_TRACE(here());
        Choose("もどる");
        // The change must have begun before Settle is called, as the old screen may still be at
        // rest right after the tap, and its name would then be compared too early.
        ASSERT_TRUE(WaitUntil([] { return Root::Get()->taskRootNode->nowTransition(); }));
        Settle();
        ASSERT_EQ(here(), way.back());
    }
}

// もどる lies in one place on all screens, and the first button of his home in the same one.
TEST_F(PlayTest, HeGoesBackAsFastAsHeTaps) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    // Three screens deep, so three steps back lead home.
    for (auto* open : {GoTo<HomeUnitMenuSceneTask>, GoTo<HomeDeckSettingSceneTask>, GoTo<HomeUnitAlbumSceneTask>}) {
        Settle();
        open();
    }
    Settle();
    // The point is taken once, on the last screen opened, and then tapped without looking for the
    // button again.
    const Vector2 place = ScreenPointOf(*Reachable("もどる"));
    const auto isHome = [] { return bool(As<HomeTopScene>(HomeSceneBase::scene())); };
    int taps = 0; // on a screen that stands there
    // The condition does the work here: each time WaitUntil asks, it taps once more, waits and
    // looks whether home is reached.
    EXPECT_TRUE(WaitUntil([&] {
        // Adds 1 when no change is under way and 0 during one, so taps that fall into a change are
        // not held against the screens.
        taps += !Root::Get()->taskRootNode->nowTransition();
        PressAt(place);
        Release();
        Pause(0.2f);
        return isHome();
    }));
    EXPECT_LT(taps, 12);
    // The last tap may have come close to the arrival at home. After this second he must still be
    // there, and not on a screen that home's first button opens.
    Pause(1);
    EXPECT_TRUE(isHome()) << "he has not asked for more";
}

TEST_F(PlayTest, AWindowIsHeardOnce) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    // Taps the words and checks three sounds: the one named must be playing and the other two must
    // not. After 解散, for example, DECIDE is heard while CANCEL and DIALOG_OPEN are silent.
    const auto expect = [&](const std::string& words, const std::string& sound) {
        SCOPED_TRACE(words);
        // Lets the sound of the tap before run out, else it would count as one of this tap.
        Pause(1);
        Choose(words);
        Step(20); // a window that opened has grown
        for (const std::string id : {SEID::DECIDE, SEID::CANCEL, SEID::DIALOG_OPEN})
            EXPECT_EQ(Kesh::SoundUtil::IsPlayingAudioClip(SoundUISE::Get()->GetSe(id)), id == sound) << id;
    };
    expect("デッキ", SEID::DECIDE);
    expect("クエストデッキ", SEID::DECIDE);
    Settle();
    expect("解散", SEID::DECIDE);
    expect("やめる", SEID::CANCEL);
    // This window is opened by code and not by a tap, so only its closing is checked.
    HomeSceneBase::OpenNotice("お知らせ", "このデッキではバトルできません");
    expect("閉じる", SEID::CANCEL);
}
