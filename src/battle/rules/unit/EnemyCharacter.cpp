#include "battle/scene/BattleScene.h"
#include "engine/draw/Image.h"

using namespace std::chrono;

namespace Game {
CLASS(EnemyCharacter)

// ---- the opponent's chain
void EnemyCharacter::AddComboList(int monster_id, int damage, bool) {
    auto scene = BattleScene::GetScene();
    auto& chain = scene->enemyComboWait;
    const Clock::Time now = BattleScene::dateTimeNow, closed = now - milliseconds(comboTimerWait);
    const int joins = scene->CheckCombo(monster_id, true);
    if (joins == 0) return;
    if (joins < 0) {
        chain.combo_timer = closed;
        return;
    }
    if (joins == 1) { // the old one is given up
        chain.damage = 0;
        for (int place : std::exchange(chain.monster_list, {})) scene->CombinationAttackChance(place, false, true);
    }
    chain.damage += damage;
    chain.combo_timer = now;
    chain.monster_list.push_back(monster_id);
    chain.combo_num = int(chain.monster_list.size());
    const ATTRIBUTE colour = scene->GetAttribute(monster_id, true);
    if (std::exchange(chain.attribute, colour) != colour) scene->StartRoutine(pollingTimer());
    scene->CombinationAttackChance(monster_id, true, true);
    if (joins == 3) chain.combo_timer = closed; // nobody is left to join
}

Routine EnemyCharacter::pollingTimer() {
    auto& chain = BattleScene::GetScene()->enemyComboWait;
    chain.combo_timer = BattleScene::dateTimeNow;
    co_await Until{[&chain] {
        const milliseconds wait(comboTimerWait + chain.combo_timer_delta);
        return *BattleScene::dateTimeNow - chain.combo_timer >= wait;
    }};
    const auto closed = std::exchange(chain, {.combo_timer = chain.combo_timer});
    if (closed.monster_list.size() > 1)
        (*BattleScene::clientSocket)->SendCombination(closed.monster_list, closed.damage, -1, 1);
    else
        for (int place : closed.monster_list) BattleScene::GetScene()->CombinationAttackChance(place, false, true);
}

} // namespace Game
