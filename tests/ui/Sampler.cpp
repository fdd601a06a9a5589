// The controls as the content lays them out, touched through the whole engine.
#include "harness/TestGame.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

TEST_F(TestGame, TouchesTheControlsOfTheSampler) {
    Open("Sampler");
    Step(2);
    auto push = Find("Controls/Push")->Get<Toggle>();
    Tap("Controls/Push");
    EXPECT_TRUE(push->IsOn());

    auto volume = Find("Controls/Volume")->Get<Slider>();
    Drag("Controls/Volume/Way/Knob", "Controls/Hp");
    EXPECT_EQ(volume->Value(), 1);

    auto icons = Find("Shelf/Icons")->Get<ScrollView>();
    EXPECT_EQ(icons->VerticalPosition(), 1);
    Drag("Shelf/Icons", "Shelf/Tabs");
    EXPECT_LT(icons->VerticalPosition(), 1);
    icons->SetVerticalPosition(0);
    Step();
    EXPECT_EQ(icons->bar->Value(), 0);
    icons->content->SetPosition({0, 0, 0}); // the top, in lists of this template
    EXPECT_EQ(icons->VerticalPosition(), 1);
}
