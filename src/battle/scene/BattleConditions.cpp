// How well a quest was won. The record lies below the battle, what tells lies on the field.
#include "battle/scene/BattleScene.h"
#include "engine/core/Divide.h"
#include "server/battle/GameSocketResults.h"

namespace Game {

// Only a quest that was won is judged.
void GameSocket::BattleResultData::SetCondition(const Shared<QuestSendData>& questData) {
    battleCondition = std::make_shared<BattleConditionData>();
    if (!questData || !questData->questSectionData || (*GameSocket::battleResultData)->state != BattleState::WIN)
        return;
    const auto& limits = questData->questSectionData->completeCondition;
    auto& result = *battleCondition;
    result.complete_condition1 = BattleScene::totalTime;
    result.complete1_clear = result.complete_condition1 <= limits[0];
    if (auto battle = BattleScene::GetScene(); battle && battle->UserHp && battle->UserHp->GetMaxLife() > 0) {
        const int64_t life = battle->UserHp->GetCurrentLife();
        result.complete_condition2 = int(Divide(life * 1000, battle->UserHp->GetMaxLife()));
    }
    result.complete2_clear = result.complete_condition2 >= limits[1];
    result.complete_condition3 = BattleScene::skill_count;
    result.complete3_clear = result.complete_condition3 >= limits[2];
}

} // namespace Game
