/*
 * Plays taps, pans, pinches and the wheel on a panel and compares the gesture events in one text.
 * Each input has a frame of its own, and the log is emptied after each case.
 */
#include "Fixture.h"

#include "engine/input/TapGesture.h"
#include "engine/input/TransformGesture.h"

#include <fmt/format.h>

TEST_F(InputTest, GesturesTellTapsPinchesAndPans) {
    auto pan = Put<TransformGesture>("panel", {0, 0, 300, 300});
    // Doubled in size, the panel covers 600 by 600 of the screen, and its button starts at x 500.
    // Movements are told in the panel's own units: from 50 to 70 are 20 pixels, thus 10.
    pan->Object()->SetScale({2, 2, 1});
    auto tap = pan->Object()->Add<TapGesture>();
    Put<TapGesture>("button", {250, 0, 50, 50}, pan->Object());
    auto hear = [](Event<const GestureEvent&>& event, std::string word) {
        event += Action(holdsAll, [word](const GestureEvent& gesture) {
            log += word;
            if (gesture.scale != 1) log += fmt::format(" x{:.2f}", gesture.scale);
            if (gesture.movement != Vector2())
                log += fmt::format(" by {:.0f},{:.0f}", gesture.movement.x, gesture.movement.y);
            log += "; ";
        });
    };
    hear(tap->tapped, "tap");
    hear(pan->started, "start");
    hear(pan->changed, "change");
    hear(pan->completed, "end");
    hear(pan->cancelled, "cancel");
    Input::SetMultiTouch(true);

    // In the pinch the fingers go from 100 to 200 pixels apart, hence x2.00, and their middle from
    // 150 to 200, hence 25 units.
    struct {
        const char* what;
        std::vector<RawInput> inputs;
        const char* heard;
    } cases[] = {
        {"tap", {Down(50, 50, 1), Move(54, 50, 1), Up(54, 50, 1)}, "tap; "},
        {"pan from a button in front", {Down(550, 50, 1), Move(570, 50, 1), Up(570, 50, 1)}, ""},
        {"pan", {Down(50, 50, 1), Move(70, 50, 1), Move(70, 90, 1), Up(70, 90, 1)},
            "start; change by 10,0; change by 0,20; end; "},
        {"pinch with one finger at rest",
            {Down(100, 100, 1), Down(200, 100, 2), Move(300, 100, 2), Up(300, 100, 2), Up(100, 100, 1)},
            "start; change x2.00 by 25,0; end; "},
        {"two fingers at rest", {Down(100, 100, 1), Down(200, 100, 2), Up(200, 100, 2), Up(100, 100, 1)}, ""},
        {"taken away", {Down(50, 50, 1), Move(70, 50, 1), Cancel(70, 50, 1)}, "start; change by 10,0; cancel; "},
        {"wheel", {WheelInput{{50, 50}, {0, 2}}}, "start; change x1.21; end; "},
    };
    for (auto& [what, inputs, heard] : cases) {
        for (auto& input : inputs) Frame({input});
        EXPECT_EQ(Log(), heard) << what;
    }
    Frame({Down(50, 50, 1)});
    Frame({Move(70, 50, 1)});
    // Drops the start and the change, so that only the cancel remains, which comes at once and
    // needs no frame.
    Log();
    pan->Object()->SetActive(false);
    EXPECT_EQ(Log(), "cancel; ");
}
