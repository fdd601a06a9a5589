/*
 * Takes a test from login to a running battle. SetUp stops at home; StartQuest has PayForQuest
 * fetch and start a quest on the server, and Begin hands that record to the battle task.
 * WaitForOpening comes last, and has to be called again for each further wave.
 */
#include "BattleField.h"
#include "battle/scene/BattleSceneTask.h"
#include "harness/BattlePlayer.h"
#include "server/records/quest/QuestListData.h"

using namespace Game;

void BattleField::SetUp() {
    PlayTest::SetUp();
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
}

Shared<QuestSendData> BattleField::PayForQuest(int waves) {
    const auto user = UserDataManager::Get();
    Run(user->RequestQuestList(nullptr));
    const Shared<QuestSendData> quest = std::make_shared<QuestSendData>();
    quest->questAreaData = user->questListData->mainQuestList.at(0);
    quest->questSectionData = quest->questAreaData->sectionList.at(0);
    Run(user->RequestQuestStart(quest->GetQuestId(), quest->GetQuestSectionId(), 0, 1, nullptr));
    // A copy, so that the waves set below don't change the user's own record.
    quest->questStartData = std::make_shared<QuestStartData>(*user->questStartData);
    quest->questStartData->enemyDeckCount = waves;
    // Further waves repeat the first deck: two waves meet the same opponent twice.
    quest->questStartData->enemyDeckList.resize(size_t(waves), quest->questStartData->enemyDeckList.at(0));
    return quest;
}

void BattleField::StartQuest(int waves) {
    Begin(Root::BATTLE_MODE::SOLO_AUTO, PayForQuest(waves));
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

void BattleField::DragACard() {
    const auto [card, place] = BattlePlayer::Best(*Battle());
    // Deck positions count from 0 and object names from 1: position 2 is CardDeckBase3.
    const std::string from = Format("CardDeck/CardDeckBase{0}", card->deck_pos + 1);
    Drag(from, Format("CardSetBase{0}", place + 1));
}
