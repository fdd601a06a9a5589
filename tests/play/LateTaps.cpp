// The next screen has something in the same place: who taps on has not asked for it, and who waits need not tap twice.
#include "MatchPlayer.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/Scenes.h"
#include "harness/Client.h"
#include "match/entrance/MatchEntranceScene.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "quest/select/QuestStageSelectScene.h"
#include "quest/select/QuestStageSelectSceneTask.h"

using namespace Game;

namespace {
struct LateTaps : MatchPlayer {
    Vector2 place;
    void TapAgain() {
        PressAt(place);
        Release();
    }
    template <class Scene> void TapAgainOn() { // as soon as its buttons have come in
        ASSERT_TRUE(
            WaitUntil([] { return As<Scene>(HomeSceneBase::scene()) && !Root::Get()->taskRootNode->nowTransition(); }));
        Pause(0.3f);
        TapAgain();
    }
    template <class Scene> void ChangeDeckAnd(const std::string& start) {
        place = ScreenPointOf(*Reachable(start));
        Choose("デッキ");
        Choose("リーダー");
        for (const char* object : {"Places/2/DeckIcon", "Change/Decide"}) {
            Step(30);
            Tap(object);
        }
        Pause(2); // he looks at it
        place = (place + ScreenPointOf(*Reachable("決定"))) * 0.5f;
        TapAgain();
        TapAgainOn<Scene>();
    }
};
} // namespace

TEST_F(LateTaps, AreNoneOfWhoWaitsForAMatch) {
    Client somebody(server.address);
    somebody.Enter(); // there is hope for one
    HomeSceneBase::NextScene<MatchEntranceSceneTask>(
        std::make_shared<MatchEntranceSceneStack>(MATCH_TYPE::CLASS_MATCH, 10002));
    ASSERT_TRUE(Reads("対戦"));
    Settle();
    ChangeDeckAnd<MatchEntranceScene>("対戦");
    ASSERT_TRUE(WaitUntil(IsSearching));
    Choose("もどる");
    ASSERT_TRUE(WaitUntil([] { return bool(Reachable("対戦")); }));
    TapAgain();
    EXPECT_TRUE(WaitUntil(IsSearching));
}

TEST_F(LateTaps, AreNoneOfWhoWaitsForAQuest) {
    HomeSceneBase::NextScene<QuestStageSelectSceneTask>();
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Kinds/Main")); }));
    Settle();
    Tap("Kinds/Main");
    Step(30);
    Tap(*Find("Areas/List/View/Content")->Child(0));
    Step(30);
    Choose("第1節");
    Step(30);
    ChangeDeckAnd<QuestStageSelectScene>("出発");
    EXPECT_TRUE(Reads("サポーター選択"));
}
