// A player who goes on tapping where a screen has ended starts nothing on the next one, whatever the window's shape.
// That such a tap costs nothing, every PlayTest sees by itself.
#include "MatchPlayer.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/core/Screen.h"
#include "engine/scene/Scenes.h"
#include "harness/Client.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"

using namespace Game;

namespace {
// The number that InEachWindow passes on becomes ChangeDeck's place, so each window shape changes
// another place of the deck: the first 1, the second 2, the third 3.
struct LateTaps : MatchPlayer {
    // Another leader, and back.
    void ChangeDeck(int place) {
        Choose("デッキ");
        Choose("リーダー");
        // For place 2 this taps "Places/2/DeckIcon" and then "Change/Decide". The 30 frames before
        // each give the panel that holds it time to come, since this loop waits for no words in
        // between.
        for (const std::string& object : {Format("Places/{0}/DeckIcon", place), std::string("Change/Decide")}) {
            Step(30);
            Tap(object);
        }
        Choose("決定");
    }
    void InEachWindow(const std::function<void(int number)>& play) {
        int number = 0;
        // The shapes are 0.5625, about 0.46 and 0.75 wide for a height of 1; the trace shows this
        // ratio when something fails. The last size stays set after the loop.
        for (const Vector2 size : {Vector2{360, 640}, Vector2{360, 780}, Vector2{480, 640}}) {
            SCOPED_TRACE(size.x / size.y);
            Screen::SetSize(size);
            play(++number);
        }
    }
};
} // namespace

TEST_F(LateTaps, BeginNoMatchAfterAChangeOfTheDeck) {
    Client somebody(server.address);
    // The client has to live as long as the test, so it is declared outside the loop.
    somebody.Enter(); // there is hope for a match
    HomeSceneBase::NextScene<MatchEntranceSceneTask>(
        std::make_shared<MatchEntranceSceneStack>(MATCH_TYPE::CLASS_MATCH, 10002));
    InEachWindow([&](int number) {
        ChangeDeck(number);
        Choose("対戦");
        // A failed assertion leaves only this lambda, so the other shapes are still played. もどる
        // then leads back to where the next ChangeDeck finds its button.
        ASSERT_TRUE(WaitUntil(IsSearching));
        Choose("もどる");
    });
}

TEST_F(LateTaps, BeginNoQuestAfterAChangeOfTheDeck) {
    HomeSceneBase::NextScene<QuestStageSelectSceneTask>();
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Kinds/Main")); }));
    Settle();
    Tap("Kinds/Main");
    Step(30);
    Tap(*Find("Areas/List/View/Content")->Child(0));
    Step(30);
    Choose("第1節");
    InEachWindow([&](int number) {
        ChangeDeck(number);
        Choose("出発");
        ASSERT_TRUE(Reads("サポーター選択"));
        Choose("もどる");
    });
}

// A page slides out below the finger, and the next one comes there.
TEST_F(LateTaps, OpenNothingElseWhilePagesSlide) {
    const struct {
        std::function<void()> enter;
        const char *button, *page;
    } cases[] = {{[] { HomeSceneBase::NextScene<HomeUnitMenuSceneTask>(); }, "Grow/Training", "TrainingTitle"},
        {[] {
             // The stack is set to the areas beforehand, so this case begins there and needs no
             // tap on a kind first.
             const auto areas = std::make_shared<QuestStageSelectSceneStack>();
             areas->_questMode = QUEST_SELECT_MODE::QUEST_AREA;
             HomeSceneBase::NextScene<QuestStageSelectSceneTask>(areas);
         },
            "Areas/List/View/Content/Area", "Sections"},
        {[] {
             HomeSceneBase::NextScene<HomeUnitSelectMatchTypeSceneTask>(
                 std::make_shared<HomeUnitSelectMatchTypeSceneStack>(MATCH_TYPE::NONE));
         },
            "Types/List/View/Content/Match", "Matches"}};
    OpenTypes();
    for (auto& [enter, button, page] : cases)
        for (const int frames : {6, 18}) {
            // Three buttons with two delays make six runs, and each enters its scene anew.
            SCOPED_TRACE(Format("{0} after {1} frames", button, frames));
            enter();
            Settle();
            // The init capture copies the pointer, because C++17 lets no lambda capture a
            // structured binding itself.
            ASSERT_TRUE(WaitUntil([&, path = button] { return bool(Scenes::Find(path)); }));
            Step(30);
            // The point is taken once, before the first tap. The second tap must fall on the same
            // spot of the screen, not follow the button as its page slides away.
            const Vector2 place = ScreenPointOf(button) + Vector2(40, 0);
            for (int tap = 0; tap < 2; ++tap) {
                PressAt(place);
                Release();
                Step(frames);
            }
            Settle();
            Step(30);
            // If the second tap had opened something further, the page that the first one leads to
            // would no longer be there.
            EXPECT_TRUE(Scenes::Find(page));
        }
}
