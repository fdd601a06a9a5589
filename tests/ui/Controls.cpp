/*
 * Plays pointer input into buttons, toggles, sliders, scroll views and dropdowns, and checks what
 * they report and where things end up. Handlers write to a shared log, which is emptied when it is
 * read, so each check covers just what happened since the last one. Controls offers clicks and
 * plain sprites; ScrollViews builds a filled list on top of it and runs the layout after each of
 * its frames.
 */
#include "input/Fixture.h"

#include "engine/ui/Button.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

#include <cmath>
#include <fmt/format.h>

namespace {
class Receiver : public Component {
public:
    // The bindings below name these methods by text, as in {screen, "OnOk"}.
    MESSAGES(Component, OnOk, OnSwitched, OnMoved)
    void OnOk() { InputTest::Say(*this, "ok"); }
    void OnSwitched(bool on) { InputTest::Say(*this, on ? "on" : "off"); }
    void OnMoved(float value) { InputTest::Say(*this, fmt::format("{:.2f}", value)); }
};
CLASS(Receiver)

struct Controls : InputTest {
    // Every call makes a new sprite, so comparing pointers is enough to tell which one a button
    // shows.
    static Shared<Sprite> Colour(uint32_t colour) {
        auto picture = std::make_shared<Picture>(1, 1);
        picture->Row(0)[0] = colour;
        return std::make_shared<Sprite>(picture);
    }
    void Click(float x, float y) {
        // Press and release come in separate frames, at the same place.
        Frame({Down(x, y)});
        Frame({Up(x, y)});
    }
};
} // namespace

TEST_F(Controls, ButtonsCallWhatIsBoundAndWhatIsAdded) {
    auto button = Put<Button>("button", {0, 0, 100, 100});
    auto image = button->Object()->Get<Image>();
    auto normal = Colour(1);
    image->sprite = normal;
    button->pressed = Colour(2);
    button->disabled = Colour(3);
    button->clicked = {screen, "OnOk"};
    screen->Add<Receiver>();
    button->onClick += [] { log += " and more"; };
    Click(50, 50);
    // What is bound is called before what was added in code.
    EXPECT_EQ(Log(), "screen ok and more");
    Frame({Down(50, 50)});
    EXPECT_EQ(image->sprite.Get(), button->pressed);
    // The button ends at 100, so the finger has left it. It looks normal again, and lifting the
    // finger out there is no click, as the next log shows.
    Frame({Move(150, 50)});
    EXPECT_EQ(image->sprite.Get(), normal);
    Frame({Up(150, 50)});
    // Clearing removes the added handlers only; the bound one goes on working.
    button->onClick.Clear();
    Click(50, 50);
    EXPECT_EQ(Log(), "screen ok");
    image->sprite = normal = Colour(4); // it stays over a press
    Click(50, 50);
    EXPECT_EQ(Log(), "screen ok");
    EXPECT_EQ(image->sprite.Get(), normal);
    button->SetInteractable(false);
    Click(50, 50);
    EXPECT_EQ(Log(), "");
    EXPECT_EQ(image->sprite.Get(), button->disabled);
    // The copy is made while the image shows the disabled sprite, so it must also receive the
    // normal one to return to when it is switched on.
    auto copy = button->Object()->Clone(screen)->Get<Button>();
    copy->SetInteractable(true);
    EXPECT_EQ(copy->Object()->Get<Image>()->sprite.Get(), normal);
}

TEST_F(Controls, TogglesAndSlidersTellRealChangesOnly) {
    screen->Add<Receiver>();
    auto toggle = Put<Toggle>("toggle", {0, 0, 100, 100});
    toggle->mark = SceneObject::Make("mark", toggle->Object());
    toggle->changed = {screen, "OnSwitched"};
    // It is off already, so this and the second SetOn(true) must log nothing.
    toggle->SetOn(false);
    toggle->SetOn(true);
    toggle->SetOn(true);
    EXPECT_TRUE(toggle->mark->IsActive());
    Click(50, 50);
    EXPECT_FALSE(toggle->mark->IsActive());
    EXPECT_EQ(Log(), "screen on, screen off");

    auto slider = Put<Slider>("slider", {200, 0, 400, 20});
    auto knob = SceneObject::Make("knob", slider->Object());
    knob->SetAnchors({0, 0.5f}, {0, 0.5f});
    knob->SetSize({40, 40});
    knob->SetAt({0, 0});
    slider->knob = knob;
    slider->changed = {screen, "OnMoved"};
    slider->SetValue(0.5f);
    slider->SetValue(0.5f);
    // Values are held between 0 and 1, so 7 becomes 1, and what is no number becomes 0.
    slider->SetValue(7);
    slider->SetValue(NAN);
    EXPECT_EQ(Log(), "screen 0.50, screen 1.00, screen 0.00");
    // The slider reaches from 200 to 600, so 400 is 0.5 and 408 is 0.52. The knob stands around
    // 200 at this time, far from the finger.
    Frame({Down(400, 10)});  // beside the knob: it jumps there
    Frame({Move(408, 10)});  // and follows from the first pixel on
    Frame({Move(900, 300)}); // wherever the pointer goes
    Frame({Up(900, 300)});
    EXPECT_EQ(Log(), "screen 0.50, screen 0.52, screen 1.00");
    // The knob is centered on 600 and covers 580 to 620. Gripped 10 left of its center, it keeps
    // that distance, so moving to 390 puts the center at 400, which is 0.5.
    Frame({Down(590, 10)}); // on the knob: it doesn't jump
    EXPECT_EQ(Log(), "");
    Frame({Move(390, 10)});
    EXPECT_EQ(Log(), "screen 0.50");
    // Switching it off must also end a drag that is under way.
    slider->SetInteractable(false);
    Frame({Move(490, 10)});
    EXPECT_EQ(Log(), "");
}

namespace {
// Twenty rows of 100 in a view of 500; each row is a button.
struct ScrollViews : Controls {
    Ref<ScrollView> view;
    Ref<SceneObject> content;

    void SetUp() override {
        Controls::SetUp();
        view = Put<ScrollView>("view", {0, 0, 400, 500});
        content = SceneObject::Make("content", view->Object());
        // The list hangs from the top edge of the view, and with its pivot there it grows
        // downwards as rows are added.
        content->SetAnchors({0, 1}, {1, 1});
        content->SetPivot({0.5f, 1});
        content->Add<VerticalLayout>();
        content->Add<ContentSizeFitter>();
        view->content = content;
        for (int i = 0; i < 20; ++i) AddRow();
        Frame();
    }
    void AddRow() {
        auto row = Put<Button>("row", {0, 0, 400, 100}, content);
        row->onClick += [] { log += "click"; };
    }
    void Frame(std::vector<RawInput> inputs = {}, float seconds = 1 / 60.f) {
        InputTest::Frame(std::move(inputs), seconds);
        // Rows get their places here, so positions can be read right after a frame.
        LayoutPart::Update();
    }
    // The list's top edge is at 500 when nothing is scrolled. With 2000 of rows in a view of 500,
    // the end is at 1500.
    float Top() const { return content->Position().y - 500; } // how far the list is scrolled down
    float Settle() {
        // Five seconds at the usual frame length, for rolling and springing back to finish.
        for (int i = 0; i < 300; ++i) Frame();
        return Top();
    }
};
} // namespace

TEST_F(ScrollViews, FollowAFingerFromTheRows) {
    EXPECT_EQ(Top(), 0);
    Frame({Down(50, 250)});
    // Nine units are not yet a drag. It starts at ten and counts from there, so the finger at 400
    // has scrolled 400 - 260 = 140.
    Frame({Move(50, 259)});
    EXPECT_EQ(Top(), 0);
    Frame({Move(50, 260)});
    for (float y = 270; y <= 400; y += 10) Frame({Move(50, y)});
    EXPECT_NEAR(Top(), 140, 0.01f);
    for (int i = 0; i < 30; ++i) Frame(); // it rests before it is let go
    Frame({Up(50, 400)});
    EXPECT_NEAR(Settle(), 140, 0.1f);
    // A drag that began on a row must not click it, but a later tap has to.
    EXPECT_EQ(Log(), "");
    Click(50, 250);
    EXPECT_EQ(Log(), "click");
}

TEST_F(ScrollViews, RollOnAndStopAtATouch) {
    Frame({Down(50, 100)});
    for (float y = 110; y <= 250; y += 15) Frame({Move(50, y)}); // 900 units a second
    Frame({Up(50, 250)});
    float released = Top();
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_GT(Top(), released + 80);
    // A touch stops the rolling at once, and lifting the finger must neither start it again nor
    // click the row.
    Frame({Down(50, 250)});
    float stopped = Top();
    EXPECT_EQ(Settle(), stopped);
    Frame({Up(50, 250)});
    EXPECT_EQ(Settle(), stopped);
    EXPECT_EQ(Log(), "") << "the touch only stops it";
}

// One flick of 150 in a tenth of a second: in a slow frame, the finger begins, moves and is lifted at once.
TEST_F(ScrollViews, RollEquallyFarOnSlowMachines) {
    // The flick takes 0.1 seconds however many frames share it; the last frame always brings both
    // the final move and the release. With one frame, these are the only input after the press.
    auto flick = [&](int frames, double standstill) {
        view->SetVerticalPosition(1);
        Frame({Down(50, 100)});
        Clock::Skip(standstill);
        for (int i = 1; i < frames; ++i)
            Frame({Move(50, 100 + 150.f * float(i) / float(frames))}, 0.1f / float(frames));
        Frame({Move(50, 250), Up(50, 250)}, 0.1f / float(frames));
        return Settle();
    };
    const float usual = flick(6, 0);
    EXPECT_GT(usual, 700);
    for (int frames : {1, 2, 3}) EXPECT_NEAR(flick(frames, 0), usual, usual / 5) << frames;
    // The extra half second belongs to the gesture: 150 in 0.6 seconds is 250 a second instead of
    // 1500.
    EXPECT_LT(flick(1, 0.5), usual / 2) << "it took so long because the game stood still";
}

TEST_F(ScrollViews, ComeBackFromBeyondTheirEnds) {
    Frame({Down(50, 450)});
    Frame({Move(50, 440)});
    // The finger pulls 300 beyond the start of the list, but the list gives way by less than half
    // of that.
    Frame({Move(50, 140)});
    EXPECT_LT(Top(), -80);
    EXPECT_GT(Top(), -150); // it follows more and more slowly
    Frame({Up(50, 140)});
    EXPECT_EQ(Settle(), 0);

    // Starts 15 before the end, so the flick surely runs over it; it may overshoot by less than
    // 250 and must come to rest at exactly 1500.
    view->SetVerticalPosition(0.01f);
    for (float y = 100; y <= 400; y += 60) Frame({y == 100 ? Down(50, y) : Move(50, y)});
    Frame({Up(50, 400)});
    float furthest = 0;
    for (int i = 0; i < 300; ++i) {
        Frame();
        furthest = std::max(furthest, Top());
    }
    EXPECT_GT(furthest, 1510);
    EXPECT_LT(furthest, 1750);
    EXPECT_EQ(Top(), 1500);
}

TEST_F(ScrollViews, GoWhereTheyAreTold) {
    // Position 0 is the end of the list and 1 its start.
    view->SetVerticalPosition(0);
    EXPECT_EQ(Top(), 1500);
    EXPECT_EQ(view->VerticalPosition(), 0);
    Frame({WheelInput{{50, 250}, {0, 2}}});
    // Two notches of the wheel go back 200, from 1500 to 1300.
    EXPECT_NEAR(Settle(), 1300, 0.01f);
    for (int i = 0; i < 20; ++i) AddRow();
    // The wish has to outlast the layout of the next frame: forty rows then put the end at 4000 -
    // 500 = 3500.
    view->SetVerticalPosition(0); // the new rows have no places yet
    Frame();
    EXPECT_EQ(Top(), 3500);
    // Counting up works because destroyed rows keep their place among the children until the frame
    // below. Two rows remain, 200 high in a view of 500.
    for (int i = 0; i < 38; ++i) content->Child(i)->Destroy();
    Frame();
    EXPECT_EQ(Top(), 0); // all that is left fits
    EXPECT_EQ(view->VerticalPosition(), 1);
    Frame({WheelInput{{50, 250}, {0, -2}}});
    EXPECT_EQ(Settle(), 0);
}

TEST_F(ScrollViews, ShowAndFollowTheirBar) {
    auto bar = Put<Slider>("bar", {400, 0, 20, 500});
    bar->isUpright = true;
    bar->knob = SceneObject::Make("knob", bar->Object());
    bar->knob->SetAnchors({0, 0}, {1, 0});
    bar->knob->SetAt({0, 0});
    view->bar = bar;
    Frame();
    // The view shows 500 of 2000, a quarter, so the knob takes a quarter of the bar.
    EXPECT_EQ(bar->knob->Size(), (Vector2{20, 125}));
    EXPECT_EQ(bar->knob->AnchorMax().y, 1);
    Frame({Down(410, 450)});
    // The knob can travel 500 - 125 = 375. Half of that, 187.5, scrolls half of 1500.
    Frame({Move(410, 450 - 187.5f)});
    EXPECT_NEAR(Top(), 750, 0.01f);
    Frame({Up(410, 450 - 187.5f)});
    EXPECT_NEAR(Settle(), 750, 0.01f);
    // Each removal needs a frame before the count is right. Three rows are 300 high and fit, so
    // the bar hides.
    while (content->ChildCount() > 3) {
        content->Child(0)->Destroy();
        Frame();
    }
    EXPECT_FALSE(bar->Object()->IsActive());
}

TEST_F(ScrollViews, StandStillWhileSwitchedOff) {
    Frame({Down(50, 100)});
    Frame({Move(50, 150)});
    Frame({Move(50, 200)});
    float before = Top();
    // Switched off in the middle of a drag, the view drops the finger: it neither follows nor
    // rolls, and switching it on before the release doesn't resume the drag.
    view->SetEnabled(false);
    Frame({Move(50, 250)});
    EXPECT_EQ(Settle(), before);
    view->SetEnabled(true);
    Frame({Up(50, 250)});
    EXPECT_EQ(Settle(), before);
}

TEST_F(Controls, DropdownsOfferTheirOptions) {
    auto dropdown = Put<Dropdown>("dropdown", {0, 500, 100, 50});
    dropdown->Object()->Get<Image>()->Destroy();
    dropdown->label = dropdown->Object()->Add<Text>();
    dropdown->options = {"赤", "青", "緑"};
    dropdown->Refresh();
    dropdown->onChange += [](int value) { log += fmt::format("{} ", value); };
    dropdown->list = SceneObject::Make("list", dropdown->Object());
    // Fixed to the lower left corner with its pivot at the top, the list opens below the dropdown,
    // from 500 down to 350. The second row thus covers 400 to 450.
    dropdown->list->SetAnchors({0, 0}, {0, 0});
    dropdown->list->SetPivot({0, 1});
    dropdown->list->SetAt({0, 0});
    dropdown->list->SetSize({100, 150});
    dropdown->list->SetActive(false);
    dropdown->list->Add<VerticalLayout>();
    dropdown->row = Put<Button>("row", {0, 0, 100, 50}, dropdown->list)->Object();
    // The row is a hidden pattern that is copied for each option and stays in the list itself.
    dropdown->row->SetActive(false);
    EXPECT_EQ(*dropdown->label->text, "赤");

    Click(50, 525);
    // The new rows have no places until the layout has run, and the next click would miss them.
    LayoutPart::Update();
    Click(50, 425); // the second row
    EXPECT_EQ(Log(), "1 ");
    EXPECT_EQ(*dropdown->label->text, "青");
    EXPECT_FALSE(dropdown->list->IsActive());
    Click(50, 525);
    EXPECT_TRUE(dropdown->list->IsActive());
    // The pattern and three copies: opening it again must not pile up rows from the last time.
    EXPECT_EQ(dropdown->list->ChildCount(), 4u);
    Click(600, 100);
    EXPECT_FALSE(dropdown->list->IsActive());
    dropdown->SetValue(1);
    // Setting the current value again says nothing, and 9 is held to the last option, 2.
    dropdown->SetValue(9);
    EXPECT_EQ(Log(), "2 ");
    dropdown->options.clear();
    // With no options left the value falls back to 0, which is told as a change from 2, and the
    // label is emptied.
    dropdown->SetValue(2);
    EXPECT_EQ(Log(), "0 ");
    EXPECT_EQ(*dropdown->label->text, "");
}
