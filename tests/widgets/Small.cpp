// The small components for one job each.
#include "Fixture.h"

#include "engine/draw/Atlas.h"
#include "engine/draw/Image.h"
#include "engine/input/Input.h"
#include "engine/input/TransformGesture.h"
#include "engine/net/HttpStandIn.h"
#include "quest/select/QuestAreaContent.h"
#include "ui/small/AutoUVScroll.h"
#include "ui/small/CommonGestureCallback.h"
#include "ui/small/CountText.h"
#include "ui/small/DummyObject.h"
#include "ui/small/MyWidgets.h"
#include "ui/small/TouchParticle.h"

using namespace Game;

// Each test puts a small component on the screen, drives it with pointer events, gesture events or
// setters, and reads back what the scene objects then show. Effects take frames, so an expectation
// depends on how many were stepped since the last input. Finger sends one event and runs a frame
// before the next can follow, and Sparks joins the names of the screen's children into one text,
// so that number and order are compared at once. Callbacks write to the fixture's log, which is
// empty again after it has been read.
struct Small : WidgetTest {
    void Finger(PointerInput::Phase phase, int finger, Vector2 at) {
        Send(PointerInput{phase, finger, at});
        Step();
    }
    std::string Sparks() {
        std::string names;
        for (size_t i = 0; i < screen->ChildCount(); ++i) names += screen->Child(i)->Name() + " ";
        return names;
    }
};

TEST_F(Small, SparksFlyWhereThePlayerTouches) {
    using enum PointerInput::Phase;
    auto sparks = SceneObject::Make("Sparks")->Add<TouchParticle>();
    sparks->UICanvas = screen;
    Send(PointerInput{down, 0, {100, 200}});
    Step();
    Step(3);
    EXPECT_EQ(Sparks(), "Particle_0 ") << "one for a press, however long it is";
    // Touches count from a corner, world positions from the middle: half of 720x1280 comes off, so
    // (100, 200) lies at (-260, -440).
    EXPECT_EQ(Vector2(screen->Child(0)->WorldPosition()), Vector2(100 - 360, 200 - 640));
    Release();
    // The spark of the press still flies when the release adds its own. Once both are gone the
    // numbers start at 0 again, as the next part shows.
    EXPECT_EQ(Sparks(), "Particle_0 Particle_1 ");
    Step(60);
    EXPECT_EQ(Sparks(), "");

    Input::SetMultiTouch(true);
    Finger(down, 1, {300, 300});
    Finger(down, 2, {400, 300}); // only the first finger counts
    Finger(up, 2, {400, 300});
    Finger(cancelled, 1, {300, 300}); // and only when it is lifted
    EXPECT_EQ(Sparks(), "Particle_0 ");
    Step(60);

    // With this object set, a whole press and release leave no spark. The 60 frames before have
    // removed the older one, so the empty text says something about the new touch.
    sparks->NotInputFieldObj = SceneObject::Make("Closed");
    Finger(down, 1, {300, 300});
    Finger(up, 1, {300, 300});
    EXPECT_EQ(Sparks(), "");
}

TEST_F(Small, GesturesReachWhoeverWantsThem) {
    auto object = SceneObject::Make("Unit");
    auto gesture = object->Add<TransformGesture>();
    auto relay = object->Add<CommonGestureCallback>();
    // The word is captured by value, because the callback is called long after the argument has
    // gone.
    auto say = [this](std::string what) {
        return CommonGestureCallback::Callback(this, [this, what](const GestureEvent&) { log += what + " "; });
    };
    relay->transformStartedCallback = say("start");
    relay->transformStateChangedCallback = say("change");
    relay->transformCompletedCallback = say("complete");
    relay->transformCancelCallback = say("cancel");
    const GestureEvent event;
    gesture->changed(event);
    gesture->started(event);
    gesture->changed(event);
    gesture->cancelled(event);
    gesture->changed(event); // a cancelled pinch goes on until one is completed
    gesture->completed(event);
    gesture->changed(event);
    // Seven events give five words: a change before the start and one after the completion are
    // dropped.
    EXPECT_EQ(Log(), "start change cancel change complete ");
    relay->SetEnabled(false);
    gesture->started(event);
    EXPECT_EQ(Log(), "");
}

TEST_F(Small, NumbersCountToWhatWasSetLast) {
    const auto number = Put<CountText>(R"({ "rect": { "size": [99, 50] }, "Text": {}, "CountText": {} })");
    // Three frames apart, a count may still run when the next number comes. The last number equals
    // the first, so the text has to come back from the way to 6.
    for (const int next : {5, 6, 5}) {
        number->SetNumber(next);
        Step(3);
    }
    Step(60);
    EXPECT_EQ(*number->Object()->Get<Text>()->text, "5");
}

TEST_F(Small, ABannerKeepsNoPictureOfAnotherArea) {
    HttpStandIn::Set("/slow.png", {.body = Picture(3, 1).ToPng(), .frames = 9});
    const auto banner = Put<QuestAreaContent>(R"({ "from": "Quest/Area" })");
    // Both calls come in the same frame, so the first picture is still under way when the area
    // without one takes the banner. Its late arrival must not switch the image on; 20 frames leave
    // time for the 9 it needs.
    for (const char* url : {"http://h/slow.png", ""}) {
        QuestAreaData area;
        area.titleImageUrl = url;
        banner->initContent(Atlas(), area, QUEST_TYPE::EVENT_QUEST, nullptr, false);
    }
    Step(20);
    EXPECT_FALSE(Find("Area/View/Picture")->Get<Image>()->IsEnabled());
}

TEST_F(Small, PicturesTurnAndGaugesFill) {
    auto swing = Put<RotatePingPong>(R"({ "rect": { "turn": [0, 90, 0] }, "RotatePingPong": {} })");
    // They start at the far ends, so that the first angle measured replaces both. The swing goes
    // 20 degrees to either side of the 90 it was placed at.
    float least = 360, most = 0;
    for (int frame = 0; frame < 17; ++frame) {
        Step(1, 1);
        least = std::min(least, swing->Object()->Angles().y);
        most = std::max(most, swing->Object()->Angles().y);
    }
    EXPECT_NEAR(least, 70, 0.01);
    EXPECT_NEAR(most, 110, 0.01);

    auto gauge = Put<MySlider>(R"({ "MySlider": {}, "children": [ { "name": "gauge", "Image": {} } ] })");
    auto filled = [&] { return *gauge->Object()->Find("gauge")->Get<Image>()->fillAmount; };
    EXPECT_EQ(filled(), 1);
    // What lies outside 0 to 1 is clamped before it is kept: 1.7 reads back as 1, and the image is
    // filled to the same value.
    for (auto& [value, shown] : std::map<float, float>{{0.25f, 0.25f}, {-0.5f, 0.0f}, {1.7f, 1.0f}}) {
        gauge->value(value);
        EXPECT_EQ(gauge->value(), shown);
        EXPECT_EQ(filled(), shown);
    }

    auto dummy = DummyObject::Create(screen);
    dummy->SetText("封印");
    EXPECT_EQ(*dummy->Object()->Find("Text")->Get<Text>()->text, "封印");
}
