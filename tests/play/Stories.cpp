// Stories: read by taps, answered, looked back at, left early, and where they lead.
#include "BattleField.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/Scenes.h"
#include "engine/story/StoryPlayer.h"
#include "framework/sound/SoundUtil.h"
#include "home/top/HomeTopScene.h"
#include "quest/select/QuestStageSelectScene.h"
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
    void TapOn() { // on the words that he has read
        Tap("Story/Window");
        Step(2);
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
    Choose("スキップする");
    EXPECT_TRUE(IsHome());
}

TEST_F(StoryTest, GivesBackTheMusicThatItHasEnded) {
    HomeSceneBase::sceneStacks->push_back(std::make_shared<QuestStageSelectSceneStack>());
    Read("1000112");
    ASSERT_TRUE(Reads("……ア"));
    EXPECT_TRUE(StepUntil([] { return !Kesh::SoundUtil::GetSoundPlayer()->IsPlayingAnyBGM(); })) << "it has its own";
    Choose("スキップ");
    Choose("スキップする");
    ASSERT_TRUE(WaitUntil([] { return bool(As<QuestStageSelectScene>(HomeSceneBase::scene())); }));
    Settle();
    EXPECT_TRUE(Kesh::SoundUtil::GetSoundPlayer()->IsPlayingAnyBGM());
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
    Choose("スキップする");
    WaitForOpening();
    EXPECT_EQ(*BattleScene::now_wave, 1);
}

TEST_F(StoryTest, ACountryThatIsRefusedLeadsToTheTitle) {
    HomeSceneBase::NextScene<TutorialSelectCountrySceneTask>(std::make_shared<TutorialSelectCountrySceneStack>());
    ASSERT_TRUE(Reads("デライラ"));
    server.Change(R"({"next": {"/user/region/change": {"code": "900"}}})");
    Choose("この国に決める");
    Choose("はい");
    EXPECT_TRUE(Reads("タップしてスタート"));
}

TEST_F(StoryTest, LeadsToTheTitleWhenTheServerIsGivenUp) {
    Read("Tutorial3");
    ASSERT_TRUE(Reads("運びおわりました"));
    server.Change(R"({"next": {"/tutorial/save": {"status": 0}}})");
    Choose("スキップ");
    Choose("スキップする");
    Choose("タイトルへ");
    EXPECT_TRUE(Reads("タップしてスタート"));
}
