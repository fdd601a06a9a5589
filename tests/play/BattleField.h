#pragma once
#include "PlayTest.h"
#include "app/scene/Root.h"
#include "battle/scene/BattleScene.h"

// A new player on the field. The opponent never stops thinking.
struct BattleField : PlayTest {
    void SetUp() override;
    void StartQuest(int waves = 1); // the first one there is
    Shared<Game::QuestSendData> PayForQuest(int waves = 1);
    void Begin(Root::BATTLE_MODE mode, std::any record);
    void WaitForOpening(); // until the clock runs
    void DragACard();      // a finger takes the best one to the unit that it serves most
    static Ref<Game::BattleScene> Battle() { return Game::BattleScene::GetScene(); }
};
