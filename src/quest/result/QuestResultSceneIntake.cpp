// What the battle and the server tell the result screen, and which windows it shows for that.
#include "engine/app/Analytics.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "quest/result/QuestResultScene.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/records/quest/QuestListData.h"
#include "server/requests/UserDataManager.h"

#include <algorithm>

namespace Game {
using enum RESULT_TYPE;

// Both intakes call this after requesting the user info, and after the match windows are queued.
// EXP is therefore the last entry, and NextResult starts the whole chain.
void QuestResultScene::ShowResults() {
    const UserInfoData &before = *_beforeUserInfo, &after = *UserDataManager::Get()->userInfoData;
    auto& data = _resultData;
    data.beforeLv = before.userLevel;
    data.beforeExp = before.userExperience;
    data.beforeExpNext = before.userExperienceNext;
    data.afterLv = after.userLevel;
    data.afterExp = after.userExperience;
    data.afterExpNext = after.userExperienceNext;
    data.resultQueue.push_back(EXP);
    NextResult();
}

// ---- a quest is over for the server when it hears of its end
Routine QuestResultScene::InitQuestResultRoutine() {
    const auto player = UserDataManager::Get();
    const auto met = BattleResult()->battleCondition;
    // Has to be asked before the quest end is sent and the list requested anew, because the new
    // list may already show this section as cleared.
    const bool isFirstClear = CheckFirstClear();
    // The end is also sent for a battle that was not won, with HasWon() telling the server so.
    co_await player->RequestQuestEnd(
        HasWon(), met->complete1_clear > 0, met->complete2_clear > 0, met->complete3_clear > 0, nullptr);
    co_await player->RequestUserInfo(nullptr);
    // CheckOpenNextArea reads this fresh list; with the old one a newly opened area would not be
    // found.
    co_await player->RequestQuestList(nullptr);
    _isNewQuestArea = isFirstClear && CheckOpenNextArea();

    const QuestEndData& end = *player->questEndData;
    auto& data = _resultData;
    data.getExp = end.getExperience;
    data.getMoney = end.questRewardGold;
    data.afterMoney = end.userGold;
    data.friendlyList = end.deckFriendlyList;
    data.isQuestRewardView = true;
    data.questFirstRewardList = end.firstRewardList;
    data.questCompleteRewardList = end.completeRewardList;
    data.questClearRewardList = end.clearRewardList;
    ShowResults();
}

// A status below 3 counts as not yet cleared. If the area or the section is not found, the answer
// is false and no new area is looked for.
bool QuestResultScene::CheckFirstClear() const {
    const auto quest = SearchStack<QuestStageSelectSceneStack>();
    const auto area = UserDataManager::Get()->GetQuestAreaData(quest->_questId);
    const auto section = area ? area->GetSection(quest->_questSectionId) : nullptr;
    return section && section->status < 3;
}

// The last section of a main area opens the next one.
bool QuestResultScene::CheckOpenNextArea() const {
    // Two things must hold: no section of this area has a higher id than the one played, and
    // another main quest is new. With sections 1 to 3, only playing section 3 passes the first
    // test.
    const auto player = UserDataManager::Get();
    const auto quest = SearchStack<QuestStageSelectSceneStack>();
    const auto area = player->GetQuestAreaData(quest->_questId);
    if (quest->_questType != QUEST_TYPE::NORMAL_QUEST || !area) return false;
    const bool wasLast = std::ranges::none_of(
        area->sectionList, [&](auto& section) { return section->questSectionId > quest->_questSectionId; });
    return wasLast && std::ranges::any_of(player->questListData->mainQuestList, [&](auto& other) {
        return other->questId >= 10000 && other->questId != quest->_questId && other->isNew();
    });
}

// ---- matches
static constexpr std::array matchNames{"", "class", "cup", "reward"}; // in the order of their results

Routine QuestResultScene::InitMatchResultRoutine() {
    const auto* battle = BattleResult();
    // Index 0 is the empty alternative of the result. The queue is empty as well, so NextResult
    // goes straight to the way out, but only after the screen has opened.
    if (!battle || battle->resultData.index() == 0) { // the server has not counted it: there is nothing to tell
        co_await Opened();
        NextResult();
        co_return;
    }
    // The index of the result also picks the name. A further kind of result needs a further name
    // here, as at() throws for an index past the end.
    Analytics::Event("match", matchNames.at(battle->resultData.index()), 1);
    // Picks the overload by the type of the result. It must run before ShowResults, which puts the
    // experience behind the windows queued here. std::visit needs an overload for each
    // alternative, hence the one for std::monostate.
    std::visit([this](auto& result) { InitMatchResult(result); }, battle->resultData);
    co_await UserDataManager::Get()->RequestUserInfo(nullptr);
    ShowResults();
}

// Without a match entrance on the stack, the kind stays at CLASS_MATCH and the ids at 0.
template <class Result> void QuestResultScene::TakeMatch(const Result& result) {
    auto& data = _resultData;
    data.getExp = result.get_experience;
    data.getMoney = result.reward_gold;
    data.afterMoney = result.user_gold;
    for (auto& unit : result.deck_friendly_list) data.friendlyList.push_back({unit});
    if (const auto entrance = SearchStack<MatchEntranceSceneStack>()) {
        data.matchType = entrance->_matchType;
        data.matchId = entrance->_matchId;
        data.deliverId = entrance->_deliverId;
    }
}

void QuestResultScene::InitMatchResult(const GameSocket::ClassResultData& result) {
    TakeMatch(result);
    const auto& info = *UserDataManager::Get()->classMatchInfoData; // as it was before the match
    auto& data = _resultData;
    data.totalWin = result.total_win;
    data.continuationWin = result.continuation_win;
    data.beforeRank = info.classRank;
    data.beforeGroup = info.classGroup;
    data.beforeRankPoint = info.userPoint;
    // What is missing is the goal less the points held: a goal of 100 with 40 points leaves 60.
    data.beforeNextPoint = info.classPoint - info.userPoint;
    data.afterRank = result.class_rank;
    data.afterGroup = result.class_group;
    data.afterRankPoint = result.user_point;
    data.afterNextPoint = result.class_point - result.user_point;
    data.getRankPoint = result.get_point;
    data.classUpMatchState = result.classup_match_state;
    // The ranks are filled in above even for a defeat, because HasMissedPromotion needs them
    // later. Only the windows for points, rises and rewards are left out.
    if (!HasWon()) return;
    QueueRankResults();
    QueueReachingRewards(info.reachingRewardList);
}

// A lower number is a higher rank or group. This assigns the queue anew and would drop earlier
// entries, so it runs before QueueReachingRewards. From rank 3 group 2 to group 1 it gives
// RANK_POINT, RANK_CLASSUP and RANK; from rank 3 group 0 to rank 2, RANK_RANKUP and RANK; from
// rank 2 group 0 to rank 1, RANK_RANKUP alone.
void QuestResultScene::QueueRankResults() {
    const auto& data = _resultData;
    auto& queue = _resultData.resultQueue;
    if (data.afterRank < data.beforeRank)
        queue = data.beforeGroup > 0 ? std::deque{RANK_POINT, RANK_RANKUP} : std::deque{RANK_RANKUP};
    else if (data.afterGroup < data.beforeGroup)
        queue = {RANK_POINT, RANK_CLASSUP};
    else if (data.beforeRank >= 2 && data.beforeGroup == 0 && data.afterGroup == 0)
        queue = {RANK_PROMOTION};
    else
        queue = {RANK_POINT};
    // Each branch above leaves at least one entry, so back() has something to read.
    const bool hasRisen = queue.back() == RANK_CLASSUP || queue.back() == RANK_RANKUP;
    if (hasRisen && data.afterRank > 1) queue.push_back(RANK); // the highest one has no classes
}

void QuestResultScene::InitMatchResult(const GameSocket::CupResultData& result) {
    TakeMatch(result);
    const auto& info = *UserDataManager::Get()->cupMatchInfoData;
    auto& data = _resultData;
    // Wins of both stages are added up: 3 in the qualifier and 2 in the finals make 5.
    data.totalWin = result.qualifier_total_win + result.finals_total_win;
    data.continuationWin = result.finals_continuation_win;
    data.beforeRankPoint = info.userPoint;
    data.afterRankPoint = result.user_point;
    data.getRankPoint = result.get_point;
    // Cup points are shown whenever there are some, even without a victory; the rewards for wins
    // need one.
    if (data.getRankPoint > 0) data.resultQueue.push_back(CUP_POINT);
    if (HasWon()) QueueReachingRewards(info.reachingRewardList);
}

void QuestResultScene::InitMatchResult(const GameSocket::RewardResultData& result) {
    TakeMatch(result);
    _resultData.totalWin = result.total_win;
    _resultData.continuationWin = result.continuation_win;
    if (!HasWon()) return;
    // Set directly and not through QueueReachingRewards, which queues no window for an empty list.
    _resultData.reachingRewardList = UserDataManager::Get()->rewardMatchInfoData->reachingRewardList;
    _resultData.resultQueue.push_back(WIN); // it also tells when there is nothing left to win
}

void QuestResultScene::QueueReachingRewards(const std::vector<ReachingRewardDataResponse>& rewards) {
    _resultData.reachingRewardList = rewards;
    if (!rewards.empty()) _resultData.resultQueue.push_back(WIN);
}

} // namespace Game
