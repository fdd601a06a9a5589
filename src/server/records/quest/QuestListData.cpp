/*
 * Builds the tree of quest lists, areas and sections from the server's reply and answers what the
 * screens ask of it: costs, goals, episodes, rewards and whether an area is open, new or over.
 * Areas judge themselves by the status of their sections, and a search by quest id goes through
 * the three lists in turn.
 */
#include "server/records/quest/QuestListData.h"
#include "engine/data/FirstWhere.h"
#include "engine/data/Format.h"
#include "engine/data/TakeFields.h"
#include "engine/time/Clock.h"
#include "server/records/quest/BattleCost.h"
#include "server/records/quest/QuestType.h"

#include <algorithm>

namespace Game {

// The reply has these values as numbered single fields and the record as arrays, so they are
// paired by hand; complete_condition1 lands at index 0. TakeFields then copies the fields that
// both sides list.
QuestSectionData::QuestSectionData(const QuestSectionDataResponse& reply)
    : completeCondition{reply.complete_condition1, reply.complete_condition2, reply.complete_condition3},
      completeClear{reply.complete1_clear, reply.complete2_clear, reply.complete3_clear},
      questEpisodeId{reply.quest_episode_id1, reply.quest_episode_id2, reply.quest_episode_id3, reply.quest_episode_id4,
          reply.quest_episode_id5} {
    TakeFields(reply, *this);
}

bool QuestSectionData::CheckQuestCost() const {
    return BattleCost::Of(*this).IsHeld();
}

std::string QuestSectionData::GetQuestCompleteString(QUEST_COMPLETE_TYPE completeType) const {
    // The type doubles as the index of its condition; at() throws if it is outside the three.
    const int value = completeCondition.at(size_t(completeType));
    switch (completeType) {
    case QUEST_COMPLETE_TYPE::CLEAR_TIME: return Format("{0}秒以内にクリア", value);
    // The rate is held in tenths of a percent: 500 reads as 50, and 505 does too because the
    // division drops the rest.
    case QUEST_COMPLETE_TYPE::HP_RATE: return Format("HP{0}%以上残してクリア", value / 10);
    case QUEST_COMPLETE_TYPE::SKILL_NUM: return Format("アクティブスキルを{0}回使用", value);
    }
    return {};
}

int QuestSectionData::GetQuestBattleEpisodeId(int waveCount) const {
    // A negative wave turns into a huge size_t, so this one test covers both ends of the range.
    return size_t(waveCount) < questEpisodeId.size() ? questEpisodeId[size_t(waveCount)] : 0;
}

std::vector<ItemTypeDataResponse> QuestSectionData::DistinctRewards() const {
    // Rewards are the same if type and id agree, whatever their number. The first of each stays in
    // its place, and -1 marks that no number is meant.
    std::vector<ItemTypeDataResponse> rewards;
    for (auto& reward : rewardItemList)
        if (std::ranges::none_of(rewards,
                [&](auto& other) { return other.item_type == reward.item_type && other.item_id == reward.item_id; }))
            rewards.push_back({reward.item_type, reward.item_id, -1});
    return rewards;
}

QuestAreaData::QuestAreaData(const QuestAreaDataResponse& reply) {
    TakeFields(reply, *this);
}

bool QuestAreaData::isOpen() const {
    return std::ranges::any_of(sectionList, [](auto& section) { return section->status >= 1; });
}

bool QuestAreaData::isNew() const {
    return std::ranges::any_of(sectionList, [](auto& section) { return section->status == 1; });
}

bool QuestAreaData::isOver() const {
    if (termDatetime == "0000-00-00 00:00:00") return false;
    // A text that gives no time leaves the area open; otherwise it is over from the very second of
    // its end.
    const auto end = Clock::FromText(termDatetime);
    return end && Clock::Now() >= *end;
}

Shared<QuestSectionData> QuestAreaData::GetSection(int questSectionId) const {
    return FirstWhere(
        sectionList, [&](const QuestSectionData& section) { return section.questSectionId == questSectionId; });
}

QuestListData::QuestListData(const QuestListResponse& reply) {
    TakeFields(reply, *this);
}

Shared<QuestAreaData> QuestListData::GetQuestAreaData(int questId) const {
    // The order of the lists decides which area wins if a quest id occurs in more than one.
    for (auto* areas : {&mainQuestList, &eventQuestList, &weekQuestList})
        if (auto found = FirstWhere(*areas, [&](const QuestAreaData& area) { return area.questId == questId; }))
            return found;
    return nullptr;
}

} // namespace Game
