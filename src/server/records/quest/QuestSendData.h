#pragma once
#include "engine/core/Shared.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/QuestStartData.h"
#include "server/records/quest/QuestType.h"

namespace Game {

// One run of a quest, on its way from the selection through the battle to the result.
struct QuestSendData {
    QUEST_TYPE questType = QUEST_TYPE::NORMAL_QUEST;
    Shared<QuestAreaData> questAreaData;
    Shared<QuestSectionData> questSectionData;
    Shared<QuestStartData> questStartData;
    int waveCount = 0; // the wave to be fought next

    int GetQuestId() const { return questAreaData->questId; }
    int GetQuestSectionId() const { return questSectionData->questSectionId; }
    const std::string& GetQuestName() const { return questAreaData->questName; }
    // The story before a wave; empty for none.
    std::string GetQuestWaveScenarioName(int wave) const {
        return ScenarioName(questSectionData->GetQuestBattleEpisodeId(wave));
    }
    static std::string ScenarioName(int episodeId) { return episodeId < 1 ? "" : std::to_string(episodeId); }
    std::string GetQuestWaveScenarioName() const { return GetQuestWaveScenarioName(waveCount); }
};

} // namespace Game
