// How stories are staged, and what a book can lack.
#include "engine/scene/Scenes.h"
#include "engine/story/StoryPlayer.h"
#include "harness/TestGame.h"

using Spot = StoryBook::Spot;

// SetUp opens the sample and runs one step before it looks up the player that the tests drive.
struct StoryGame : TestGame {
    void SetUp() override {
        Open("Sampler/Story");
        Step();
        player = Find("Story")->Get<StoryPlayer>();
    }
    Ref<StoryPlayer> player;
};

TEST_F(StoryGame, NobodyStandsInAnothersPlace) {
    const auto stage = Find("Story/Stage")->Get<StoryStage>();
    // The rows build on one another, so their order matters. C on the left displaces A and leaves
    // "BC"; C on the right then displaces B and gives up the left, leaving "C". Whoever takes the
    // middle clears both sides, and a side clears the middle.
    const struct {
        const char* who;
        Spot spot;
        std::string there;
    } rows[] = {{"A", Spot::left, "A"}, {"B", Spot::right, "AB"}, {"C", Spot::left, "BC"}, {"C", Spot::right, "C"},
        {"A", Spot::left, "AC"}, {"B", Spot::middle, "B"}, {"B", Spot::left, "B"}, {"A", Spot::middle, "A"},
        {"C", Spot::right, "C"}};
    stage->Leave("");
    for (auto& [who, spot, there] : rows) {
        stage->Stand(who, spot, {});
        // Names are gathered in the fixed order A, B, C, so "AC" tells who is there but not on
        // which side.
        std::string found;
        for (const char* name : {"A", "B", "C"})
            if (stage->Find(name)) found += name;
        EXPECT_EQ(found, there) << who;
    }
}

TEST_F(StoryGame, TheWordsComeWhateverIsMissing) {
    player->book = std::make_shared<StoryBook>(FromJson<StoryBook>(R"({"stories": [{"label": "Hole", "steps": [
        {"kind": "place", "file": "Place/Nowhere.png"}, {"kind": "stand", "who": "影", "spot": "left"},
        {"kind": "out", "who": "だれか"}, {"kind": "look", "who": "だれか", "mood": "smile"},
        {"kind": "say", "who": "だれか", "voice": "Voice/none.wav", "words": "……\nいます"}]}]})"));
    // Both messages are announced before Start, ahead of the steps that name these files.
    Expect("Place/Nowhere.png, which is missing");
    Expect("Voice/none.wav, which is missing");
    player->Start("Hole");
    Step(40);
    // After the first tap the window must hold the whole text; the second goes past the last step.
    Tap("Story/Touch");
    EXPECT_EQ(*Find("Window/Words")->Get<Text>()->text, "……\nいます");
    Tap("Story/Touch");
    EXPECT_TRUE(StepUntil([&] { return player->IsOver(); }));
}

TEST_F(StoryGame, LeavesNoQuestionBehind) {
    player->book = std::make_shared<StoryBook>(FromJson<StoryBook>(
        R"({"stories": [{"label": "Choice", "steps": [{"kind": "choice", "answers": [{"words": "はい"}]}]}]})"));
    player->Start("Choice");
    ASSERT_TRUE(Scenes::Find("Story/Answers"));
    Step(40);
    player->AskSkip();
    // Takes a new shot at every call, so the same pixel can be compared before and after the
    // choice.
    const auto sky = [] { return Shot().Row(9)[9]; };
    const uint32_t veiled = sky();
    // No step follows, so Choose itself has to end the story and take the answers away.
    Find("Story/Question")->Get<StoryAnswers>()->Choose(0);
    EXPECT_TRUE(player->IsOver());
    EXPECT_EQ(sky(), veiled) << "nothing lights up before the next screen";
    EXPECT_FALSE(Scenes::Find("Story/Answers"));
}

TEST_F(StoryGame, IsNotAnsweredByWhoOnlyTapsOn) {
    player->book = std::make_shared<StoryBook>(FromJson<StoryBook>(R"({"stories": [{"label": "Choice", "steps": [
        {"kind": "say", "who": "影", "words": "……マダ?"}, {"kind": "choice", "answers": [
            {"words": "はい"}, {"words": "いいえ"}, {"words": "あとで"}]}]}]})"));
    // Tries twenty heights, 60, 121 and so on up to 1219, restarting the story for each, so that
    // taps meant for the words also land where answers may appear.
    for (float y = 60; y < 1280; y += 61) {
        player->Start("Choice");
        for (int tap = 0; tap < 10; ++tap) {
            PressAt({360, y});
            Release();
            Step(tap == 0 ? 40 : 15);
        }
        const auto answers = Scenes::Find("Answers/List");
        ASSERT_TRUE(answers) << "at " << y;
        EXPECT_FALSE(Scenes::Find("Window/More")) << "at " << y; // the arrow would ask to tap on
        // A tap on the third answer must still work, or ignoring all taps would pass this test.
        Tap(*answers->Child(2));
        ASSERT_TRUE(StepUntil([&] { return player->IsOver(); })) << "at " << y;
    }
}
