/*
 * Lists the quests, starts one and reports its end, each with its own member for the answer. The
 * start names the quest, its section, its deliver id and the deck.
 */
#include "server/records/quest/QuestEndData.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/QuestStartData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine UserDataManager::RequestQuestList(ServerApiCallback completedCallback) {
    return Fetch<QuestListResponse>(questListData, {"/quest/list"}, completedCallback);
}

// Four ints in a row, so only their order keeps them apart.
Routine UserDataManager::RequestQuestStart(
    int questId, int questSectionId, int questDeliverId, int deckNo, ServerApiCallback completedCallback) {
    return Change<QuestStartResponse>(
        {"/quest/start", ServerApiQuery("quest_id", questId)("quest_section_id", questSectionId)(
                             "quest_deliver_id", questDeliverId)("deck_no", deckNo)},
        completedCallback, [this](auto& reply) { questStartData = std::make_shared<QuestStartData>(reply.data); });
}

// No quest id is sent, only whether the quest was cleared and which of its three tasks were
// completed. The caller can't choose here which quest is ended.
Routine UserDataManager::RequestQuestEnd(
    bool isClear, bool isComplete1, bool isComplete2, bool isComplete3, ServerApiCallback completedCallback) {
    return Fetch<QuestEndResponse>(questEndData,
        Changing({"/quest/end", ServerApiQuery("is_clear", isClear)("complete1_clear", isComplete1)(
                                    "complete2_clear", isComplete2)("complete3_clear", isComplete3)}),
        completedCallback);
}

} // namespace Game
