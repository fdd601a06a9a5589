// What developers put onto the screen.
#include "framework/debug/DebugGUIButton.h"
#include "framework/debug/DebugGUIFPS.h"
#include "framework/debug/DebugGUILabel.h"
#include "harness/TestGame.h"

using namespace Kesh;
using Debug = TestGame;

TEST_F(Debug, ButtonsFillColumnsFromTheirCorner) {
    // The sizes below follow from this one: 1080 / 4 = 270 wide and 1920 / 20 = 96 high.
    Screen::SetSize({1080, 1920});
    auto buttons = SceneObject::Make("Debug")->Add<DebugGUIButton>();
    buttons->pivot = DebugPivot::RightBottom;
    buttons->AddLabel("one");
    int pressed = 0;
    // The label already holds place 0, so this button gets 1.
    EXPECT_EQ(buttons->AddButton("two", {this, [&] { ++pressed; }}), 1);
    // This button empties the list from within its own callback, while the list is being worked
    // through.
    buttons->AddButton("three", {this, [&] { buttons->Clear(); }});
    // Three rows of 96 take 288, so the column starts at 1920 - 288 = 1632. Its right edge is 810
    // + 270 = 1080.
    EXPECT_EQ(
        Rect(buttons->ButtonLeftTopX(), buttons->ButtonLeftTopY(), buttons->ButtonWidth(), buttons->ButtonHeight()),
        Rect(810, 1632, 270, 96));
    Step(2);
    // Places are given from the top of the screen, but pointer input counts from the bottom, hence
    // the flipped y.
    auto click = [&](Vector2 place) {
        MoveTo({place.x, 1920 - place.y});
        Send(PointerInput{PointerInput::Phase::down, PointerInput::mouse, {place.x, 1920 - place.y}});
        Step();
        Release();
        Step();
    };
    // 1768 lies in the second row, which reaches from 1728 to 1824.
    click({900, 1632 + 96 + 40});
    EXPECT_EQ(pressed, 1);
    buttons->buttonEnabled = false;
    Step();
    click({900, 1632 + 96 + 40});
    EXPECT_EQ(pressed, 1);
    buttons->buttonEnabled = true;
    Step();
    click({900, 1632 + 192 + 40});
    EXPECT_EQ(buttons->buttonCount(), 0);

    // A quarter of this width would be 100, but a button stays 120 wide.
    Screen::SetSize({400, 640});
    EXPECT_EQ(buttons->ButtonWidth(), 120);
}

TEST_F(Debug, TheFrameRateSettles) {
    auto rate = SceneObject::Make("Rate")->Add<DebugGUIFPS>();
    // Four seconds of even frames give the shown rate time to settle.
    Step(200, 1 / 50.f);
    EXPECT_EQ(rate->Text(), "fps:50");
    rate->pivot = DebugPivot::RightTop;
    // The screen is 720 wide here, and 660 + 60 touches its right edge.
    EXPECT_EQ(rate->GetDrawRect(), Rect(660, 0, 60, 26));
    auto label = SceneObject::Make("Label")->Add<DebugGUILabel>();
    label->pivot = DebugPivot::RightBottom;
    EXPECT_EQ(label->CalcDrawRect(), Rect(620, 1250, 100, 30));
    Step();
}
