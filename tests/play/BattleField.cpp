#include "PlayTest.h"
#include "app/scene/Root.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleSceneTask.h"
#include "framework/util/Util.h"

using namespace Game;

// A new player on the field of a quest.
struct BattleField : PlayTest {
    void SetUp() override {
        PlayTest::SetUp();
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
    }

    void StartQuest(int section = 0) {
        auto user = UserDataManager::Get();
        Run(user->RequestQuestList(nullptr));
        const auto quest = std::make_shared<QuestSendData>();
        quest->questAreaData = user->questListData->mainQuestList.at(0);
        quest->questSectionData = quest->questAreaData->sectionList.at(size_t(section));
        Run(user->RequestQuestStart(
            quest->GetQuestId(), quest->GetQuestSectionId(), quest->questAreaData->questDeliverId, 1, nullptr));
        quest->questStartData = std::make_shared<QuestStartData>(*user->questStartData);
        Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
        Root::Get()->WaitMoveTask<BattleSceneTask>(Shared<QuestSendData>(quest));
        ASSERT_TRUE(WaitUntil([] { return BattleScene::GetScene() && !Root::Get()->taskRootNode->nowTransition(); }));
    }
    static Ref<BattleScene> Battle() { return BattleScene::GetScene(); }
};

TEST_F(BattleField, IsSetUpForAQuest) {
    StartQuest();
    EXPECT_TRUE(StepUntil([] { return (*BattleScene::enemyLogic)->GetPlaying(); }));
    EXPECT_EQ(Battle()->EnemyHp->GetCurrentLife(), Battle()->EnemyHp->GetMaxLife());
    EXPECT_TRUE(Shows("5:00"));
}
