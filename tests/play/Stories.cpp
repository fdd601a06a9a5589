// Stories: read by taps, answered, looked back at, left early, and where they lead.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/story/StoryPlayer.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "quest/story/AdvSceneTask.h"

using namespace Game;

namespace {
struct StoryTest : PlayTest {
    void SetUp() override {
        PlayTest::SetUp();
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
    }
    void Read(const std::string& label) {
        HomeSceneBase::NextScene<AdvSceneTask>(std::make_shared<AdvSceneStack>(label, false));
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Story/Window")); }));
        Settle();
    }
    static std::string Words() { return Find("Window/Words")->Get<Text>()->text; }
};
} // namespace

TEST_F(StoryTest, GoesOnWithTheTapsOfWhoReads) {
    Read("1000111");
    ASSERT_TRUE(Reads("煙突が"));
    EXPECT_FALSE(Shows("灯拾いの術士")) << "the words come one by one";
    Tap("Story/Touch");
    EXPECT_EQ(Words(), "煙突が一本、息をしておらん。\n見てこい、灯拾いの術士");
    ASSERT_TRUE(Reads("行ってきます"));
    Tap("Story/LogButton");
    Step(30);
    WriteFile("build/story_log.png", Shot().ToPng());
}
