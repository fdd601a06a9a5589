#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "server/records/quest/QuestSendData.h"

namespace Game {

enum class QUEST_SELECT_MODE : int { QUEST_TYPE, QUEST_AREA, QUEST_SECTION, DECK_SELECT }; // from the kinds down

// What the player has chosen so far. It stays on the stack for the whole run of a quest: battles, stories and the
// result find it there.
struct QuestStageSelectSceneStack : StackFor<class QuestStageSelectSceneTask> {
    QUEST_SELECT_MODE _questMode = QUEST_SELECT_MODE::QUEST_TYPE; // what the screen opens with
    QUEST_TYPE _questType = QUEST_TYPE::NORMAL_QUEST;
    int _questId = 10001, _questSectionId = 1, _questDeliverId = 0;
    std::string _questBeforeSenario, _questAfterSenario; // the stories around the battles; empty for none
    Shared<QuestSendData> _questSendData = std::make_shared<QuestSendData>();

    void ChooseArea(QUEST_TYPE questType, const Shared<QuestAreaData>& area);
    void ChooseSection(const Shared<QuestSectionData>& section);
};

// The choice of a quest.
class QuestStageSelectSceneTask : public HomeSceneBaseTask {
public:
    using Stack = QuestStageSelectSceneStack;
    QuestStageSelectSceneTask() : HomeSceneBaseTask("QuestStageSelectScene") {}

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;

private:
    void AddAssetRewardUnitImage(const QuestAreaData& area);
};

} // namespace Game
