/*
 * Notes how a won quest battle measures up to the three limits of its section.
 */
#include "server/battle/GameSocketResults.h"
#include "server/records/quest/QuestSendData.h"

namespace Game {

void GameSocket::BattleResultData::SetCondition(
    const Shared<QuestSendData>& questData, int seconds, int lifePerMille, int skills) {
    // Made anew before the early return, so a battle not won, or without a section, leaves default
    // values instead of older ones.
    battleCondition = std::make_shared<BattleConditionData>();
    if (!questData || !questData->questSectionData || state != BattleState::WIN) return;
    const auto& limits = questData->questSectionData->completeCondition;
    *battleCondition = {
        seconds, seconds <= limits[0], lifePerMille, lifePerMille >= limits[1], skills, skills >= limits[2]};
}

} // namespace Game
