// Stories: read by taps, answered, looked back at, left early, and where they lead.
#include "BattleField.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/Scenes.h"
#include "engine/story/StoryPlayer.h"
#include "home/top/HomeTopScene.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/story/AdvScene.h"
#include "quest/tutorial/TutorialSelectCountrySceneTask.h"

using namespace Game;

namespace {
struct StoryTest : BattleField {
    void Read(const std::string& label, bool isGotoBattle = false) {
        HomeSceneBase::NextScene<AdvSceneTask>(std::make_shared<AdvSceneStack>(label, isGotoBattle));
    }
    static std::string Words() { return Find("Window/Words")->Get<Text>()->text; }
    void TapOn() {
        Tap("Story/Touch");
        Step(2);
    }
};

struct TutorialTest : PlayTest {
    static int Reached() { return UserDataManager::Get()->userLoginData->tutorialNo; }
    // Gives the first answer to every question.
    void ReadToTheEnd(const std::string& firstWords, int step) {
        ASSERT_TRUE(Reads(firstWords));
        ASSERT_TRUE(WaitUntil([&] {
            if (const auto answer = Scenes::Find("Answers/List/Button"))
                Tap(*answer);
            else if (Scenes::Find("Story/Touch"))
                Tap("Story/Touch");
            return Reached() == step;
        }));
    }
};
} // namespace

TEST_F(StoryTest, GoesOnWithTheTapsOfWhoReads) {
    Read("1000111");
    ASSERT_TRUE(Reads("煙突が"));
    EXPECT_FALSE(Shows("灯拾いの術士")) << "the words come one by one";
    TapOn();
    EXPECT_EQ(Words(), "煙突が一本、息をしておらん。\n見てこい、灯拾いの術士");
    ASSERT_TRUE(Reads("行ってきます"));
    TapOn();
    EXPECT_TRUE(Shows("行ってきます")) << "a question waits for its answer";
    Choose("先に、手袋をさがします");
    ASSERT_TRUE(Reads("もう、はめておるぞ"));
    EXPECT_FALSE(Shows("行ってきます"));

    Choose("ログ");
    ASSERT_TRUE(Reads("ここまでのお話"));
    EXPECT_TRUE(Shows("煙突が一本、息をしておらん。") && Shows("先に、手袋をさがします"));
    Choose("とじる");
    for (const char* words : {"あたしも行く", "ぜんぶ折れてるけど", "四本目の握り方", "耳をあててください"}) {
        TapOn();
        ASSERT_TRUE(Reads(words));
        TapOn();
    }
    TapOn();
    Step(30);
    TapOn();
    EXPECT_FALSE(Shows("スゥ")) << "no tap shortens a pause";
    ASSERT_TRUE(Reads("スゥ"));
    EXPECT_FALSE(Scenes::Find("Story")->GetBelow<StoryStage>()->Find("煙突")) << "who is only heard";
    TapOn(), TapOn();
    ASSERT_TRUE(Reads("寝息です"));
    TapOn(), TapOn();
    EXPECT_TRUE(IsHome());
}

TEST_F(StoryTest, CanBeLeftEarly) {
    Read("1000621");
    ASSERT_TRUE(Reads("オキテ"));
    Choose("スキップ");
    Choose("つづきを見る");
    TapOn(), TapOn();
    ASSERT_TRUE(Reads("門番の仕事だ"));
    Choose("スキップ");
    Choose("とばす");
    EXPECT_TRUE(IsHome());
}

TEST_F(StoryTest, LeadsOnWhereThereIsNothingToTell) {
    Expect("there is no story \"9999999\"");
    Read("9999999");
    EXPECT_TRUE(WaitUntil([] { return bool(As<AdvScene>(HomeSceneBase::scene())); }));
    EXPECT_TRUE(IsHome());
    Settle();
    Read("0", true); // nobody knows which battle follows
    EXPECT_TRUE(WaitUntil([] { return bool(As<AdvScene>(HomeSceneBase::scene())); }));
    EXPECT_TRUE(IsHome());
}

TEST_F(StoryTest, StandBetweenTwoWaves) {
    const auto user = UserDataManager::Get();
    Run(user->RequestQuestList(nullptr));
    const auto record = std::make_shared<QuestStageSelectSceneStack>();
    const auto quest = record->_questSendData;
    quest->questAreaData = user->GetQuestAreaData(1);
    quest->questSectionData = std::make_shared<QuestSectionData>(*quest->questAreaData->sectionList.at(0));
    quest->questSectionData->questEpisodeId[1] = 1000133;
    Run(user->RequestQuestStart(1, 1, 0, 1, nullptr));
    quest->questStartData = user->questStartData;
    quest->questStartData->enemyDeckCount = 2;
    quest->questStartData->enemyDeckList.push_back(quest->questStartData->enemyDeckList.at(0));
    HomeSceneBase::sceneStacks->push_back(record);
    Begin(Root::BATTLE_MODE::SOLO_AUTO, quest);

    Battle()->SetDamage(Battle()->EnemyHp->GetMaxLife(), true, GameSocket::DamageAttribute::OTHER);
    Choose("次へ");
    ASSERT_TRUE(Reads("お客さん"));
    Choose("スキップ");
    Choose("とばす");
    WaitForOpening();
    EXPECT_EQ(*BattleScene::now_wave, 1);
}

TEST_F(TutorialTest, LeadsThroughTheFirstStoriesToACountry) {
    server.Change(R"({"skip_tutorial": false})");
    Enter("すすまる");
    Choose("はい");                 // the download
    Expect("/_Sound/BGM/bgm_001/"); // that of the title ships with the game
    ReadToTheEnd("すう……すう……", 4);

    ASSERT_TRUE(Reads("デライラ"));
    Settle();
    EXPECT_FALSE(Shows("もどる"));
    const auto turn = [this](const char* button) {
        Tap(button);
        Step(10);
    };
    turn("Middle/Left");
    EXPECT_TRUE(Shows("エイレーネー"));
    turn("Middle/Right");
    turn("Middle/Right");
    EXPECT_TRUE(Shows("レギーナ"));
    Choose("この国に決める");
    ASSERT_TRUE(Reads("魔女王からの贈り物"));
    const auto player = UserDataManager::Get();
    EXPECT_EQ(player->userInfoData->userRegion, 2);
    EXPECT_EQ(player->GetUserCharacterList().size(), 5u);

    Start(); // the choice is made for good
    Choose("タップしてスタート");
    Expect("/_Sound/BGM/bgm_001/");
    ReadToTheEnd("いい国を選びましたね!", 11);
    ReadToTheEnd("海は、ふきました", 12);

    ASSERT_TRUE(Reads("×500"));
    Settle();
    EXPECT_FALSE(Shows("もどる"));
    Choose("10回"); // all that the queen gave
    server.Change(R"({"next": {"/gacha/roll": {"status": 0}}})");
    Choose("はい");
    Choose("タイトルへ");
    Choose("タップしてスタート");
    ReadToTheEnd("来てくれましたね!", 14); // they did
    EXPECT_EQ(UserDataManager::Get()->GetUserCharacterList().size(), 15u);
    ASSERT_TRUE(Reads("◆クエストデッキ"));
    Settle();
    Choose("決定");
    ReadToTheEnd("ネムイ", 16);
}

TEST_F(TutorialTest, GoesOnFromTheDrawToTheNextStory) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    Run(UserDataManager::Get()->RequestTutorialSave(12, nullptr));
    Start();
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("×500"));
    Settle();
    Choose("10回");
    Choose("はい");
    Choose("スキップ");
    Choose("とじる");
    ReadToTheEnd("来てくれましたね!", 14);
}

TEST_F(StoryTest, ACountryThatIsRefusedLeadsToTheTitle) {
    HomeSceneBase::NextScene<TutorialSelectCountrySceneTask>(std::make_shared<TutorialSelectCountrySceneStack>());
    ASSERT_TRUE(Reads("デライラ"));
    server.Change(R"({"next": {"/user/region/change": {"code": "900"}}})");
    Choose("この国に決める");
    EXPECT_TRUE(Reads("タップしてスタート"));
}

TEST_F(TutorialTest, EndsWithABattleAndTheWayHome) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    Run(UserDataManager::Get()->RequestTutorialSave(15, nullptr));
    Start();
    Choose("タップしてスタート");
    ReadToTheEnd("ネムイ", 16);
    ASSERT_TRUE(WaitUntil([] { return BattleScene::GetScene() && !Root::Get()->taskRootNode->nowTransition(); }));

    Start(); // in the middle of the battle: it begins anew
    Choose("タップしてスタート");
    ASSERT_TRUE(WaitUntil([] { return BattleScene::GetScene() && !Root::Get()->taskRootNode->nowTransition(); }));
    (*BattleScene::enemyLogic)->SetWaitTime(1000000);
    ASSERT_TRUE(StepUntil([] { return (*BattleScene::enemyLogic)->GetPlaying(); }));
    const auto battle = BattleScene::GetScene();
    battle->SetDamage(battle->EnemyHp->GetMaxLife(), true, GameSocket::DamageAttribute::OTHER);
    Choose("次へ");
    ReadToTheEnd("勝ちました!", 0);
    EXPECT_TRUE(IsHome());
}

TEST_F(StoryTest, LeadsToTheTitleWhenTheServerIsGivenUp) {
    Read("Tutorial3");
    ASSERT_TRUE(Reads("運びおわりました"));
    server.Change(R"({"next": {"/tutorial/save": {"status": 0}}})");
    Choose("スキップ");
    Choose("とばす");
    Choose("タイトルへ");
    EXPECT_TRUE(Reads("タップしてスタート"));
}
