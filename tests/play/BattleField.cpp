#include "BattleField.h"
#include "app/scene/HomeSceneBase.h"
#include "battle/scene/BattleSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"

using namespace Game;

void BattleField::SetUp() {
    PlayTest::SetUp();
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
}

void BattleField::StartQuest(int waves) {
    const auto user = UserDataManager::Get();
    Run(user->RequestQuestList(nullptr));
    const auto choice = std::make_shared<QuestStageSelectSceneStack>();
    const Shared<QuestSendData> quest = choice->_questSendData;
    quest->questAreaData = user->GetQuestAreaData(choice->_questId);
    quest->questSectionData = quest->questAreaData->GetSection(choice->_questSectionId);
    HomeSceneBase::sceneStacks->push_back(choice);
    Run(user->RequestQuestStart(
        quest->GetQuestId(), quest->GetQuestSectionId(), quest->questAreaData->questDeliverId, 1, nullptr));
    quest->questStartData = std::make_shared<QuestStartData>(*user->questStartData);
    quest->questStartData->enemyDeckCount = waves;
    quest->questStartData->enemyDeckList.resize(size_t(waves), quest->questStartData->enemyDeckList.at(0));
    Begin(Root::BATTLE_MODE::SOLO_AUTO, quest);
}

void BattleField::Begin(Root::BATTLE_MODE mode, std::any record) {
    Root::Get()->battle_mode = mode;
    Root::Get()->WaitMoveTask<BattleSceneTask>(std::move(record));
    WaitForOpening();
}

void BattleField::WaitForOpening() {
    ASSERT_TRUE(WaitUntil([] { return Battle() && !Root::Get()->taskRootNode->nowTransition(); }));
    (*BattleScene::enemyLogic)->SetWaitTime(1000000);
    ASSERT_TRUE(StepUntil([] { return (*BattleScene::enemyLogic)->GetPlaying(); }));
}
