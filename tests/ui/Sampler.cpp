// The controls as the content lays them out, touched through the whole engine.
#include "harness/TestGame.h"

#include "engine/core/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

TEST_F(TestGame, TouchesTheControlsOfTheSampler) {
    Open("Sampler");
    Step(2);
    auto parts = Find("Sampler/Parts")->Get<ScrollView>();
    EXPECT_EQ(parts->VerticalPosition(), 1);
    Drag("Buttons/Answers", "Header");
    EXPECT_LT(parts->VerticalPosition(), 1);
    parts->SetVerticalPosition(0);
    Step();
    EXPECT_EQ(parts->bar->Value(), 0);
    parts->content->SetPosition({0, 0, 0}); // the top, in lists of this template
    EXPECT_EQ(parts->VerticalPosition(), 1);

    Screen::SetSize({720, 6000}); // all of it at once
    Step(2);
    auto push = Find("Switches/Push")->Get<Toggle>();
    Tap("Switches/Push");
    EXPECT_TRUE(push->IsOn());
    auto volume = Find("Loudness/Volume")->Get<Slider>();
    Drag("Loudness/Volume/Way/Knob", "Loudness/Loud");
    EXPECT_EQ(volume->Value(), 1);
}
