// Swipes that turn pages.
#include "Fixture.h"

#include "ui/button/FlickInputs.h"

using namespace Game;

// Swipes over an area of 700 by 700 with each kind of input and checks which step it reports. Only
// the way along the kind's own axis counts, and it must be more than 200: 201 is a step, 200 is
// none, and 150 upwards is none even with 300 sideways. A press that does not move is a click.
TEST_F(WidgetTest, ALongSwipeAlongItsAxisIsAStep) {
    for (auto& [kind, way, steps] :
        std::vector<std::tuple<std::string, Vector2, std::string>>{{"InfoAreaFlickInput", {201, 190}, "-1"},
            {"InfoAreaFlickInput", {-201, 0}, "1"}, {"SelectCountryFlickInput", {300, 300}, "1"},
            {"SelectCountryFlickInput", {-300, 0}, "-1"}, {"SelectGachaFlickInput", {300, 300}, "-1"},
            {"SelectGachaFlickInput", {0, -300}, "1"}, {"InfoAreaFlickInput", {200, 0}, ""},
            {"SelectGachaFlickInput", {300, 150}, ""}, {"InfoAreaFlickInput", {0, 0}, "click"}}) {
        SCOPED_TRACE(kind + " " + std::to_string(way.x) + " " + std::to_string(way.y));
        const auto area = Put(
            "{ \"name\": \"Area\", \"rect\": { \"size\": [700, 700] }, \"TouchArea\": {}, \"EventTrigger\": {}, \"" +
            kind + "\": { \"_zoomTarget\": \".\" } }");
        const auto input = area->Get<FlickInput>();
        input->onClickAction = Say("click");
        input->pageDragCallback = {this, [this](int step) { Say(std::to_string(step))(); }};
        Step(10);
        const auto swipe = [this, way = way] {
            Press("Area");
            const Vector2 from = ScreenPointOf("Area");
            // In two halves with a frame after each, so the input sees a movement and not one
            // jump.
            for (float part : {0.5f, 1.0f}) {
                MoveTo(from + way * part);
                Step();
            }
        };
        swipe();
        Release();
        EXPECT_EQ(Log(), steps);
        swipe();
        // The same swipe as before, but losing the focus drops it, so the release reports nothing.
        Send(FocusInput{false}); // the player has gone to another window
        Release();
        EXPECT_EQ(Log(), "");
        // The next round looks for an "Area" by name and must not find this one.
        area->Destroy();
        Step();
    }
}
