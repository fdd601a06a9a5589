// Replies of the game server, and the records that the game keeps of them.
#include "engine/data/TakeFields.h"
#include "harness/TestGame.h"
#include "server/player/UnitResponses.h"
#include "server/player/UserCharacterCardData.h"
#include "server/records/home/AchievementListData.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/home/MissionListData.h"
#include "server/records/home/PresentListData.h"
#include "server/records/match/ClassMatchConst.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/records/quest/QuestEndData.h"
#include "server/records/quest/QuestSendData.h"
#include "server/records/shop/GachaRollListData.h"

#include <gmock/gmock.h>

using namespace Game;
using testing::ElementsAre;

namespace {
using Records = TestGame;

// Names are matched when the code runs, so an empty reply is enough to find a missing one: the
// uncaught exception fails the test.
template <class Kept, class Reply> void KeepEmpty() {
    Kept{Reply{}}; // throws when a field of the one has no match in the other
}

struct Row {
    int some_number = 0;
    std::string owner_id, term;
    FIELDS(NoBase, some_number, owner_id, term)
};
// The kept side has the same words in camel case, other types and another order in FIELDS, so
// neither position nor type can do the matching.
struct KeptRow {
    float someNumber = 0;
    int64_t ownerId = 0;
    std::string term;
    FIELDS(NoBase, term, ownerId, someNumber)
    KeptRow() = default;
    explicit KeptRow(const Row& row) { TakeFields(row, *this); }
};
struct Other {
    int unknown = 0;
    FIELDS(NoBase, unknown)
};
} // namespace

TEST_F(Records, FieldsAreTakenByTheirWords) {
    // The id lies beyond 32 bits, so reading it as an int on the way would spoil it.
    KeptRow kept(Row{7, "-9000000000", "soon"});
    EXPECT_EQ(kept.someNumber, 7.0f);
    EXPECT_EQ(kept.ownerId, -9000000000);
    EXPECT_EQ(kept.term, "soon");
    // A text that is no number gives 0 and no exception, unlike the missing field below.
    EXPECT_EQ(KeptRow(Row{7, "x1", ""}).ownerId, 0);
    Other other;
    EXPECT_THROW(TakeFields(Row(), other), FatalError);
}

TEST_F(Records, EveryKeptFieldHasItsReply) {
    // The pairs have to be listed by hand; a new record that takes its fields from a reply needs
    // its own line here.
    KeepEmpty<UserInfoData, UserInfoResponse>();
    KeepEmpty<QuestListData, QuestListResponse>();
    KeepEmpty<QuestAreaData, QuestAreaDataResponse>();
    KeepEmpty<QuestSectionData, QuestSectionDataResponse>();
    KeepEmpty<QuestStartData, QuestStartResponse>();
    KeepEmpty<QuestEnemyDeckData, QuestEnemyDeckDataResponse>();
    KeepEmpty<QuestEndData, QuestEndResponse>();
    KeepEmpty<MatchingCpuStartData, MatchingCpuStartResponse>();
    KeepEmpty<ClassMatchData, ClassMatchDataResponse>();
    KeepEmpty<ClassMatchInfoData, ClassMatchInfoResponse>();
    KeepEmpty<ClassMatchMatchingData, ClassMatchMatchingResponse>();
    KeepEmpty<ClassMatchRankingData, ClassMatchRankingResponse>();
    KeepEmpty<ClassMatchHistoryData, ClassMatchHistoryDataResponse>();
    KeepEmpty<ClassMatchMatchingCpuEndData, ClassMatchMatchingCpuEndResponse>();
    KeepEmpty<CupMatchData, CupMatchDataResponse>();
    KeepEmpty<CupMatchInfoData, CupMatchInfoResponse>();
    KeepEmpty<CupMatchRankingData, CupMatchRankingResponse>();
    KeepEmpty<CupMatchHistoryData, CupMatchHistoryDataResponse>();
    KeepEmpty<CupMatchMatchingCpuEndData, CupMatchMatchingCpuEndResponse>();
    KeepEmpty<RewardMatchData, RewardMatchDataResponse>();
    KeepEmpty<RewardMatchInfoData, RewardMatchInfoResponse>();
    KeepEmpty<RewardMatchMatchingCpuEndData, RewardMatchMatchingCpuEndResponse>();
    KeepEmpty<HomeInfoData, HomeInfoResponse>();
    KeepEmpty<PresentGetData, PresentGetResponse>();
    KeepEmpty<PresentHistoryData, PresentHistoryResponse>();
    KeepEmpty<GachaRollListData, GachaRollResponse>();
}

TEST_F(Records, QuestsAreFoundAndDescribed) {
    // Quest 10001 is in two lists, and the main one wins. A section with status 1 opens a quest,
    // so one of the two in quest 3 is enough, while quest 2 without sections is closed. The null
    // list does no harm to the others.
    QuestListData quests(FromJson<QuestListResponse>(R"({"main_count": 9, "main_quest_list": [
        {"quest_id": 10001, "quest_name": "main", "section_list": [{"quest_section_id": 3, "status": 0,
            "complete_condition1": 90, "complete_condition2": 755, "complete_condition3": 4,
            "quest_episode_id1": 0, "quest_episode_id2": 12, "enemy_region_list": [5, 1],
            "reward_item_list": [{"item_type": 9, "item_id": 0, "item_num": 2},
                {"item_type": 2, "item_id": 301, "item_num": 1}, {"item_type": 2, "item_id": 301, "item_num": 3}]}]},
        {"quest_id": 2, "term_datetime": "0000-00-00 00:00:00"}],
        "event_quest_list": [{"quest_id": 10001, "quest_name": "event"}, {"quest_id": 3, "section_list":
            [{"status": 0}, {"status": 1}], "term_datetime": "2019-05-20 12:00:00"}],
        "week_quest_list": null})"));
    EXPECT_EQ(quests.mainCount, 9);
    EXPECT_EQ(quests.GetQuestAreaData(10001)->questName, "main");
    EXPECT_EQ(quests.GetQuestAreaData(4), nullptr);
    EXPECT_FALSE(quests.GetQuestAreaData(10001)->isOpen());
    EXPECT_FALSE(quests.GetQuestAreaData(2)->isOpen());
    EXPECT_TRUE(quests.GetQuestAreaData(3)->isOpen());
    // A date of zeros means that the quest has no end.
    EXPECT_FALSE(quests.GetQuestAreaData(2)->isOver());
    SetNow("2019-05-20 11:59:59");
    EXPECT_FALSE(quests.GetQuestAreaData(3)->isOver());
    // The second of the end itself already counts as over.
    SetNow("2019-05-20 12:00:00");
    EXPECT_TRUE(quests.GetQuestAreaData(3)->isOver());

    // The run shares ownership of the area and the section, which is why the reference below stays
    // good after the list is replaced.
    QuestSendData run{.questAreaData = quests.GetQuestAreaData(10001)};
    run.questSectionData = run.questAreaData->sectionList[0];
    quests = QuestListData(); // a run outlives the list
    auto& section = *run.questSectionData;
    EXPECT_EQ(section.GetQuestCompleteString(QUEST_COMPLETE_TYPE::CLEAR_TIME), "90秒以内にクリア");
    // The condition is in tenths of a percent: 755 / 10 is cut to 75.
    EXPECT_EQ(section.GetQuestCompleteString(QUEST_COMPLETE_TYPE::HP_RATE), "HP75%以上残してクリア");
    EXPECT_EQ(section.GetQuestCompleteString(QUEST_COMPLETE_TYPE::SKILL_NUM), "アクティブスキルを4回使用");
    EXPECT_THAT(section.enemyRegionList, ElementsAre(5, 1));
    EXPECT_EQ(section.rewardItemList[0].item_type, ITEM_TYPE::MAGIC_STONE);
    // Rewards are told apart by type and id, not by number, so the two rows of item 301 count
    // once.
    EXPECT_EQ(section.DistinctRewards().size(), 2u);
    // Counts from 0, so 1 is quest_episode_id2; an index past the end gives 0.
    EXPECT_EQ(section.GetQuestBattleEpisodeId(1), 12);
    EXPECT_EQ(section.GetQuestBattleEpisodeId(5), 0);
    // Episode 0 means no scenario and gives an empty name; without an argument the first wave is
    // taken.
    EXPECT_EQ(run.GetQuestWaveScenarioName(), "");
    EXPECT_EQ(run.GetQuestWaveScenarioName(1), "12");
}

TEST_F(Records, ClassIdsNameRankAndGroup) {
    // Rank 1 is id 1, whatever the group. From rank 2 on, each rank has five groups in a row: 2 +
    // (rank - 2) * 5 + group, so rank 6 with group 4 is 2 + 20 + 4 = 26.
    struct {
        int rank, group, id;
    } const classes[] = {{2, 0, 2}, {3, 0, 7}, {6, 4, 26}, {1, 0, 1}};
    for (auto& [rank, group, id] : classes) {
        EXPECT_EQ(ClassMatchConst::GetClassId(rank, group), id);
        EXPECT_EQ(ClassMatchConst::GetClassRank(id), rank);
        EXPECT_EQ(ClassMatchConst::GetClassGroup(id), group);
    }
    EXPECT_EQ(ClassMatchConst::GetClassId(1, 3), 1);
    // A rank has to be 1 to 6, and from rank 2 on a group 0 to 4; outside of that the id is 0,
    // which no class has.
    for (auto [rank, group] : {std::pair(7, 0), {3, 5}, {3, -1}, {0, 0}})
        EXPECT_EQ(ClassMatchConst::GetClassId(rank, group), 0) << rank;
    for (int id : {0, 27}) EXPECT_EQ(ClassMatchConst::GetClassRank(id) + ClassMatchConst::GetClassGroup(id), 0);
}

TEST_F(Records, TheFirstOfTwoMatchesWins) {
    CupMatchListData cups;
    // Both ids make up the key. Two rows share 1 and 6, and the name shows which of them was
    // found.
    for (const char* row : {R"({"cup_match_id": 1, "cup_match_deliver_id": 5, "open_kind": 4, "open_param": 3})",
             R"({"cup_match_id": 1, "cup_match_deliver_id": 6, "cup_match_name": "first"})",
             R"({"cup_match_id": 1, "cup_match_deliver_id": 6})"})
        cups.cupMatchList.push_back(std::make_shared<CupMatchData>(FromJson<CupMatchDataResponse>(row)));
    EXPECT_EQ(cups.GetCupMatchData(1, 6)->cupMatchName, "first");
    EXPECT_EQ(cups.GetCupMatchData(1, 7), nullptr);
    EXPECT_EQ(cups.GetCupMatchData(1, 5)->openKind, CUP_MATCH_KIND::INTERVAL);
    EXPECT_EQ(cups.GetCupMatchData(1, 5)->openParam, CUP_MATCH_PARAM::AGGREGATING);
}

TEST_F(Records, TermsRunOutWithTheClock) {
    ClassMatchListData matches;
    matches._lastUpdateTime = Clock::Now();
    ClassMatchData match;
    match.termDatetimeRemain = 3600;
    // The remaining time was right at the last update, and what has passed since is taken off:
    // 3600 - 600. A clock set back counts as no time passed, so the term doesn't grow. It does go
    // below zero.
    for (auto [passed, left] : {std::pair(600, 3000), {-600, 3600}, {3700, -100}}) {
        Clock::SetNow(matches._lastUpdateTime + std::chrono::seconds(passed));
        EXPECT_EQ(matches.GetRemainingSeconds(match), left);
    }
    EXPECT_EQ(ClassMatchConst::GetPromotionWins("101"), 2);
}

TEST_F(Records, AMissingValueIsToldFromAnEmptyOne) {
    // A missing field and null both leave the optional empty, while a 0 that was sent is a value.
    EXPECT_FALSE(FromJson<UserCharacterSellResponse>("{}").user_gold);
    EXPECT_EQ(FromJson<UserCharacterSellResponse>(R"({"user_gold": 0})").user_gold, 0);
    EXPECT_FALSE(FromJson<UserInfoResponse>(R"({"user_level": null})").user_level);
}

TEST_F(Records, AnAchievementIsAMissionOfTheThirdTab) {
    // The names differ in more than spelling, as achievement_count and mission_count do. The type
    // 3 comes from the conversion, and the category and the remaining time, which this reply
    // lacks, stay 0.
    MissionData mission(FromJson<AchievementDataResponse>(
        R"({"user_achievements_id": "77", "status": 2, "achievement_message": "win", "achievement_count": 3,
            "achievement_count_max": 5, "item_type": 2, "item_id": 8, "item_num": 1,
            "achievement_transmission_term": "later"})"));
    EXPECT_EQ(ToJson(mission),
        R"({"user_mission_id":"77","mission_type":3,"status":2,"mission_category":0,"mission_message":"win",)"
        R"("mission_count":3,"mission_count_max":5,"item_type":2,"item_id":8,"item_num":1,)"
        R"("transmission_term_datetime":"later","transmission_term_remain":0})");
}

TEST_F(Records, OwnedUnitsAreFoundById) {
    UserCharacterListData units;
    // The reply lives as long as the loop, because charcard_list is a member of the temporary. A
    // lock of 2 counts as locked. The experience is total_experience, not the 1 beside it, and
    // skill3_level lands at index 2, with 0 for the levels that didn't come.
    for (auto& row : FromJson<UserCharacterListResponse>(
             R"({"charcard_list": [{"user_character_card_id": "9000000001", "is_lock": 2, "skill3_level": 6,
                             "total_experience": 60, "character_card_experience": 1}]})")
             .charcard_list)
        units.characterList.push_back(std::make_shared<UserCharacterCardData>(row));
    auto unit = units.GetUserCharacterData(9000000001);
    ASSERT_TRUE(unit);
    EXPECT_TRUE(unit->lockUnit);
    EXPECT_FALSE(unit->favorite);
    EXPECT_EQ(unit->unitExp, 60);
    EXPECT_THAT(unit->skillLv, ElementsAre(0, 0, 6, 0));
    EXPECT_EQ(units.GetUserCharacterData(1), nullptr);
}
