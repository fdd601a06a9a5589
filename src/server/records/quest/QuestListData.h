/*
 * Describes the quests on offer as lists of areas, each with its sections, first as the server
 * sends them and then as records for the program. Areas and sections are held by shared pointers,
 * so a screen can keep one while the lists are replaced. Questions about a single battle go to the
 * section, those about opening and ending to the area, and the search across all lists to
 * QuestListData.
 */
#pragma once
#include "engine/core/Shared.h"
#include "server/api/ServerApiResponseBase.h"
#include "server/player/ItemTypeDataResponse.h"

#include <array>

namespace Game {
// Declaring the enum with its underlying type is enough to pass it by value here; the type must
// stay the same as in its definition.
enum class QUEST_COMPLETE_TYPE : int;

// Goals and wave episodes come as numbered single fields; the constructor of QuestSectionData
// gathers them into arrays. A further goal or wave would have to be added there too.
struct QuestSectionDataResponse {
    int quest_section_id = 0, status = 0, background_id = 0, quest_region = 0, cost_item_type = 0;
    int item_id = 0, item_num = 0, prologue_episode_id = 0, epilogue_episode_id = 0;
    int complete_condition1 = 0, complete1_clear = 0, complete_condition2 = 0, complete2_clear = 0;
    int complete_condition3 = 0, complete3_clear = 0;
    ITEM_TYPE first_reward_item_type{};
    int first_reward_item_id = 0, first_reward_item_num = 0, quest_reward_gold = 0, enemy_deck_count = 0;
    int enemy_region_count = 0;
    std::vector<int> enemy_region_list;
    int reward_item_count = 0;
    std::vector<ItemTypeDataResponse> reward_item_list;
    int complete_item_count = 0;
    std::vector<ItemTypeDataResponse> complete_item_list;
    int quest_episode_id1 = 0, quest_episode_id2 = 0, quest_episode_id3 = 0, quest_episode_id4 = 0;
    int quest_episode_id5 = 0;
    FIELDS(NoBase, quest_section_id, status, background_id, quest_region, cost_item_type, item_id, item_num,
        prologue_episode_id, epilogue_episode_id, complete_condition1, complete1_clear, complete_condition2,
        complete2_clear, complete_condition3, complete3_clear, first_reward_item_type, first_reward_item_id,
        first_reward_item_num, quest_reward_gold, enemy_deck_count, enemy_region_count, enemy_region_list,
        reward_item_count, reward_item_list, complete_item_count, complete_item_list, quest_episode_id1,
        quest_episode_id2, quest_episode_id3, quest_episode_id4, quest_episode_id5)
};

struct QuestAreaDataResponse {
    int quest_id = 0, quest_deliver_id = 0;
    std::string quest_name, top_image_url, title_image_url, term_datetime;
    int term_datetime_remain = 0, section_count = 0;
    std::vector<QuestSectionDataResponse> section_list;
    FIELDS(NoBase, quest_id, quest_deliver_id, quest_name, top_image_url, title_image_url, term_datetime,
        term_datetime_remain, section_count, section_list)
};

struct QuestListResponse : ServerApiResponseBase {
    int main_count = 0;
    std::vector<QuestAreaDataResponse> main_quest_list;
    int event_count = 0;
    std::vector<QuestAreaDataResponse> event_quest_list;
    int week_count = 0;
    std::vector<QuestAreaDataResponse> week_quest_list;
    FIELDS(
        ServerApiResponseBase, main_count, main_quest_list, event_count, event_quest_list, week_count, week_quest_list)
};

// One section of an area, fought in waves.
struct QuestSectionData {
    int questSectionId = 0;
    // The order of the values matters: isOpen takes everything from 1 up, so cleared sections
    // count as open, while isNew takes 1 alone.
    int status = 0; // 0 not open, 1 new, 2 open, 3 cleared
    int backgroundId = 0, questRegion = 0;
    int costItemType = 0; // 1 AP, 2 an item, 3 gold, 4 stones
    // itemId matters only for cost type 2, since the other types imply what is paid. itemNum is
    // the amount for all four, AP included.
    int itemId = 0, itemNum = 0;
    int prologueEpisodeId = 0, epilogueEpisodeId = 0; // below 1: none
    // Index i of both arrays belongs to the same goal, and QUEST_COMPLETE_TYPE supplies the index.
    // Neither is named in FIELDS, because the reply has no arrays to match them.
    std::array<int, 3> completeCondition{}, completeClear{};
    ITEM_TYPE firstRewardItemType{};
    int firstRewardItemId = 0, firstRewardItemNum = 0, questRewardGold = 0, enemyDeckCount = 0;
    int enemyRegionCount = 0;
    std::vector<int> enemyRegionList;
    int rewardItemCount = 0;
    std::vector<ItemTypeDataResponse> rewardItemList;
    int complete_item_count = 0;
    std::vector<ItemTypeDataResponse> completeItemList;
    // Indexed by wave from 0, with 0 as the value for no episode. It too is filled by the
    // constructor and not through FIELDS.
    std::array<int, 5> questEpisodeId{}; // before each wave
    FIELDS(NoBase, questSectionId, status, backgroundId, questRegion, costItemType, itemId, itemNum, prologueEpisodeId,
        epilogueEpisodeId, firstRewardItemType, firstRewardItemId, firstRewardItemNum, questRewardGold, enemyDeckCount,
        enemyRegionCount, enemyRegionList, rewardItemCount, rewardItemList, complete_item_count, completeItemList)

    QuestSectionData() = default;
    explicit QuestSectionData(const QuestSectionDataResponse& reply);

    // Compares with what the player holds at the moment of the call, so the answer is not to be
    // kept across spending or recovery.
    bool CheckQuestCost() const; // the player can pay now
    std::string GetQuestCompleteString(QUEST_COMPLETE_TYPE completeType) const;
    // Waves count from 0; one outside the five places also gives 0, so callers need no check of
    // their own.
    int GetQuestBattleEpisodeId(int waveCount) const;          // 0 for none
    // The entries carry -1 as their number and must not be used as amounts to hand out.
    std::vector<ItemTypeDataResponse> DistinctRewards() const; // what can be won in it, each once and without a number
};

struct QuestAreaData {
    int questId = 0, questDeliverId = 0;
    std::string questName, topImageUrl, titleImageUrl;
    std::string termDatetime; // "0000-00-00 00:00:00" for no end
    int termDatetimeRemain = 0, sectionCount = 0;
    // The methods below follow these pointers without a test, so the list must hold no null. An
    // empty list makes the area neither open nor new.
    std::vector<Shared<QuestSectionData>> sectionList;
    FIELDS(NoBase, questId, questDeliverId, questName, topImageUrl, titleImageUrl, termDatetime, termDatetimeRemain,
        sectionCount, sectionList)

    QuestAreaData() = default;
    explicit QuestAreaData(const QuestAreaDataResponse& reply);

    bool isOpen() const;                                           // a section can be played
    bool isNew() const;                                            // one has just been opened
    // Compares termDatetime with the clock and leaves termDatetimeRemain aside, so it stays right
    // however old the reply is, as long as the clock is.
    bool isOver() const;                                           // its time is up
    Shared<QuestSectionData> GetSection(int questSectionId) const; // null for none
};

struct QuestListData {
    using Areas = std::vector<Shared<QuestAreaData>>;
    // The counts are copied from the reply and do not follow later changes to the lists; the size
    // of a list is what the search goes by.
    int mainCount = 0;
    Areas mainQuestList;
    int eventCount = 0;
    Areas eventQuestList;
    int weekCount = 0;
    Areas weekQuestList;
    FIELDS(NoBase, mainCount, mainQuestList, eventCount, eventQuestList, weekCount, weekQuestList)

    QuestListData() = default;
    explicit QuestListData(const QuestListResponse& reply);

    // Gives null if no list has the id, so test the result before use.
    Shared<QuestAreaData> GetQuestAreaData(int questId) const; // main before event before weekly
};

} // namespace Game
