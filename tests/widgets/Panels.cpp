// Panels that slide over the edge of the screen, and what fits itself to it.
#include "Fixture.h"

#include "engine/core/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScrollView.h"
#include "ui/layout/HorizontalGauge.h"
#include "ui/layout/SafeAreaFitter.h"
#include "ui/layout/SlideHideObject.h"

using namespace Game;
using Direction = SlideHideObject::SlideOutDirection;

// Slides panels in and out and checks where they are after a number of frames, then looks at the
// other widgets that follow the size of the screen or of themselves. A slide moves the panel's own
// place in its parent, switches the object off once it is out and calls slideEndCallback, which
// PutPanel ties to the log. Slides run over frames, so a test has to step past their end before it
// reads the final place, while a change asked for at once can be read straight away.
struct Panels : WidgetTest {
    // Further settings follow "_targetRect" in the same object, so they have to begin with a
    // comma.
    Ref<SlideHideObject> PutPanel(const std::string& settings = "") {
        auto panel = Put<SlideHideObject>(R"({ "from": "Panel/Plain", "rect": { "at": [10, 20], "size": [200, 100] },
            "SlideHideObject": { "_targetRect": ".")" +
                                          settings + " } }");
        panel->slideEndCallback = Say("end");
        return panel;
    }
    static Vector2 PlaceOf(const Ref<SlideHideObject>& panel) { return panel->Object()->At(); }
};

TEST_F(Panels, SlideOutAndBackByTheirSize) {
    auto panel = PutPanel();
    Step();
    struct Case {
        Direction direction;
        Vector2 end;
    };
    // The panel is 200 by 100 at (10, 20). Up it goes to 20 + 100 = 120, to the left to 10 - 200 =
    // -190. NONE uses the panel's own direction, which is down: 20 - 100 = -80.
    for (auto& [direction, end] : {Case{Direction::NONE, {10, -80}}, {Direction::UP, {10, 120}},
             {Direction::LEFT, {-190, 20}}, {Direction::RIGHT, {210, 20}}, {Direction::DOWN, {10, -80}}}) {
        panel->SetSlideOut(false, direction);
        Step(11);
        EXPECT_TRUE(panel->Object()->IsActive());
        // After 11 frames it is still on its way, after 13 it is gone.
        Step(2);
        EXPECT_FALSE(panel->Object()->IsActive());
        EXPECT_EQ(PlaceOf(panel), end);
        // The panel jumps to its starting side within the call, before any frame.
        panel->SetSlideIn(false, Direction::UP);
        EXPECT_EQ(PlaceOf(panel), Vector2(10, 120)) << "comes in from the side that is asked for";
        Step(13);
        EXPECT_EQ(PlaceOf(panel), Vector2(10, 20));
        EXPECT_EQ(Log(), "end, end");
        panel->SetSlideOutDirection(Direction::DOWN);
    }
}

TEST_F(Panels, GoWhereTheyWereSentLast) {
    auto panel = PutPanel();
    panel->SetSlideOut(true, Direction::UP);
    panel->SetSlideIn(true, Direction::UP); // the last one before the first frame counts
    Step();
    EXPECT_TRUE(panel->Object()->IsActive());

    auto hidden = PutPanel(R"(, "_hide": true)");
    // Begins hidden and gets both orders before its first frame: the second one wins here too.
    hidden->SetSlideOut(false, Direction::UP);
    hidden->SetSlideIn(false, Direction::UP);
    Step(15);
    EXPECT_TRUE(hidden->Object()->IsActive());
    EXPECT_EQ(PlaceOf(hidden), Vector2(10, 20));
    Log();

    panel->SetSlideOut(false, Direction::UP);
    // About half of the slide.
    Step(6);
    const float halfway = PlaceOf(panel).y;
    panel->SetSlideIn(false, Direction::NONE);
    Step(2);
    EXPECT_NEAR(PlaceOf(panel).y, halfway, 10) << "turns round where it is";
    Step(12);
    EXPECT_EQ(PlaceOf(panel), Vector2(10, 20));
    // Two slides were begun, but only one "end" is told for both.
    EXPECT_EQ(Log(), "end");

    panel->SetSlideOut(false, Direction::UP);
    Step(6);
    // At once, in the middle of a slide that someone may be waiting for.
    panel->SetSlideIn(true, Direction::NONE);
    Step(20);
    EXPECT_TRUE(panel->Object()->IsActive());
    EXPECT_EQ(PlaceOf(panel), Vector2(10, 20));
    EXPECT_EQ(Log(), "end") << "whoever waited for the slide does not wait for ever";
}

TEST_F(Panels, TurnToTheTopOfTheNextPage) {
    auto panel = Put<SlideHideObject>(R"({ "name": "Page", "from": "Panel/Plain", "rect": { "size": [640, 420] },
        "SlideHideObject": { "_targetRect": "." }, "children": [ { "from": "Control/List", "children": [
            { "name": "View", "children": [ { "name": "Content", "children": [
                { "name": "Row", "rect": { "size": [600, 900] } } ] } ] } ] } ] })");
    Step();
    const auto list = panel->Object()->GetBelow<ScrollView>();
    list->SetVerticalPosition(0.5f);
    Step();
    panel->TurnPage(true);
    Step(2);
    // While the page turns, the panel's own list is at the top, and any other list found belongs
    // to the page that leaves.
    for (auto& each : Scenes::FindAll<ScrollView>())
        EXPECT_NEAR(each->VerticalPosition(), each == list ? 1 : 0.5f, 0.01f) << "the old one leaves as it was";
}

TEST_F(Panels, ThatBeginHiddenAreNotSeenInTheirPlace) {
    auto panel = PutPanel(R"(, "_hide": true, "_hideFinishedInactive": false)");
    Step();
    // Inactive even with _hideFinishedInactive switched off.
    EXPECT_FALSE(panel->Object()->IsActive());
    EXPECT_EQ(PlaceOf(panel), Vector2(10, -80));

    auto other = Put<SlideHideObject>(
        R"({ "from": "Panel/Plain", "active": false, "SlideHideObject": { "_hide": true, "_slideOffset": [0, 900] } })");
    other->SetSlideIn(false, Direction::NONE);
    // The offset takes the place of the panel's size, and the way is down: 0 - 900. The panel was
    // inactive and had no frame yet, so the call itself has to put it there.
    EXPECT_EQ(PlaceOf(other), Vector2(0, -900));
    Step(13);
    EXPECT_EQ(PlaceOf(other), Vector2(0, 0));
}

TEST_F(Panels, OfAListTellOnce) {
    // With nothing to slide, the callback is called at once, or the caller would wait for ever.
    SlideHideObject::SlideOutFromList({}, Direction::UP, Say("none"));
    SlideHideObject::SlideInFromList({nullptr}, Direction::UP, Say("none"));
    EXPECT_EQ(Log(), "none, none");
    auto first = PutPanel(), second = PutPanel();
    Step();
    SlideHideObject::SlideOutFromList({nullptr, first, second}, Direction::LEFT, Say("all"));
    Step(14);
    // Told once for two panels, the null is passed over, and the panels' own "end" is not heard.
    EXPECT_EQ(Log(), "all");
    EXPECT_FALSE(second->Object()->IsActive());
}

TEST_F(Panels, KnowWhatANotchCovers) {
    Screen::SetSize({1440, 2560}); // two pixels are a unit
    // Pixels on the left, at the top, on the right and at the bottom.
    Screen::SetNotch(20, 88, 60, 0);
    Put(R"({ "name": "View", "rect": { "anchor": "fill" }, "children": [
        { "name": "Panel", "rect": { "size": [100, 100] }, "SlideHideObject": { "_targetRect": ".", "_addSafeAreaOffset": true, "_screenReferenceRect": ".." } },
        { "name": "Safe", "SafeAreaFitter": { "_referenceRT": "..", "_fittingMode": "SAFE_AREA" } },
        { "name": "All", "SafeAreaFitter": { "_referenceRT": "..", "_fittingMode": "SCREEN_AREA" } } ] })");
    Step(2);
    auto panel = Find("Panel")->Get<SlideHideObject>();
    panel->SetSlideOut(true, Direction::UP);
    // Its height of 100 and the 88 / 2 = 44 units of the notch, so that nothing of it shows there.
    EXPECT_EQ(PlaceOf(panel).y, 144);
    auto safe = Find("Safe"), all = Find("All");
    // (1440 - 20 - 60) / 2 = 680 and (2560 - 88) / 2 = 1236. The middle moves by half the
    // difference of opposite sides: (10 - 30) / 2 = -10 and -44 / 2 = -22.
    EXPECT_EQ(safe->Size(), Vector2(680, 1236));
    EXPECT_EQ(Vector2(safe->WorldPosition()), Vector2(-10, -22));
    EXPECT_EQ(all->Size(), Vector2(720, 1280));
    Screen::SetNotch(0, 0, 0, 0);
    Step();
    // A notch that changes is followed in the next frame.
    EXPECT_EQ(safe->Size(), Vector2(720, 1280));
}

TEST_F(Panels, FadeTheirEdges) {
    Put(R"({ "rect": { "size": [200, 400] }, "Image": { "sprite": "UI/Panel/Sunk" }, "VerticalImageEdgeFader": { "_baseMaterial": "UI/Fade", "_topIn": 40, "_topOut": 80, "_bottomOut": 100, "_bottomIn": 0 } })");
    Step(2);
    auto picture = Shot();
    // The picture is 400 high in the middle of a screen of 1280, so it begins in row 640 - 200 =
    // 440; column 360 is its middle.
    auto brightness = [&](int fromTop) { return picture.Row(440 + fromTop)[360] & 255; };
    // Nothing shows above 40, and full brightness is reached at 80.
    EXPECT_EQ(brightness(30), 0u);
    EXPECT_GT(brightness(100), brightness(60));
    EXPECT_GT(brightness(60), 0u);
    // The lower fade begins 100 above the lower edge, at 300, so 290 is still as bright as 100.
    EXPECT_NEAR(int(brightness(100)), int(brightness(290)), 4);
    EXPECT_GT(brightness(310), brightness(380));
}

TEST_F(Panels, GaugesShowAShareOfAnyWidth) {
    auto gauge = Put<HorizontalGauge>(
        R"({ "from": "Gauge/Hp", "rect": { "size": [208, 24] }, "HorizontalGauge": { "_gaugeRatio": 0.25 } })");
    auto width = [&] { return gauge->Object()->Find("Bar/Fill")->Size().x; };
    // The bar is 8 narrower than the gauge: (208 - 8) * 0.25 = 50.
    EXPECT_EQ(width(), 50);
    gauge->Object()->SetSize({108, 24});
    EXPECT_EQ(width(), 25);
    gauge->SetGaugeRatio(1.5f);
    // A share above 1 is not cut off and runs past the bar, while one below 0 ends at 0.
    EXPECT_EQ(width(), 150);
    gauge->SetGaugeRatio(-0.2f);
    EXPECT_EQ(width(), 0);
}
