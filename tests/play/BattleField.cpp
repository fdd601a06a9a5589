#include "BattleField.h"
#include "app/scene/Root.h"
#include "battle/scene/BattleSceneTask.h"

using namespace Game;

void BattleField::SetUp() {
    PlayTest::SetUp();
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
}

void BattleField::StartQuest(int section) {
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

TEST_F(BattleField, IsSetUpForAQuest) {
    StartQuest();
    EXPECT_TRUE(StepUntil([] { return (*BattleScene::enemyLogic)->GetPlaying(); }));
    EXPECT_EQ(Battle()->EnemyHp->GetCurrentLife(), Battle()->EnemyHp->GetMaxLife());
    EXPECT_TRUE(Shows("5:00"));
}
