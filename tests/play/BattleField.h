#pragma once
#include "PlayTest.h"
#include "battle/scene/BattleScene.h"

// A new player on the field of a quest.
struct BattleField : PlayTest {
    void SetUp() override;
    void StartQuest(int section = 0);
    static Ref<Game::BattleScene> Battle() { return Game::BattleScene::GetScene(); }
};
