/*
 * Sends the requests of the class, cup and reward matches and keeps their answers in members of
 * UserDataManager, where the screens can read them. Small helpers build the query parts that
 * several requests share, and the methods add what is special to them, such as the deck. Requests
 * that only read go out as they are, while matching and the end of a CPU match are wrapped in
 * Changing. The start of a CPU match takes the same road for all three kinds, through
 * StartCpuMatch.
 */
#include "server/records/match/BaseMatchingData.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

// Shared by the three cpu/end requests. No match id goes with it, so the caller can't choose which
// match is ended: Outcome(1, 2) sends just is_win 1 and win_reason 2.
static ServerApiQuery Outcome(int is_win, int win_reason) {
    return ServerApiQuery("is_win", is_win)("win_reason", win_reason);
}

// The three kinds of match differ only in path, ids and matchType, and they share
// matchingCpuStartData. So a start of one kind replaces what an earlier start of another kind left
// there.
Routine UserDataManager::StartCpuMatch(
    MATCH_TYPE matchType, ServerRequest request, ServerApiCallback completedCallback) {
    // The handler runs after this method has returned, so matchType is captured by value.
    return Change<MatchingCpuStartResponse>(
        std::move(request), std::move(completedCallback), [this, matchType](auto& reply) {
            matchingCpuStartData = std::make_shared<MatchingCpuStartData>(reply.data);
            // The kind comes from the caller and not from the reply, so it has to be set after the
            // data is built from reply.data. Without it a reader of matchingCpuStartData could not
            // tell which kind of match began.
            matchingCpuStartData->matchType = matchType;
        });
}

// ---- class match

static ServerApiQuery ClassMatch(int classMatchId) {
    // The result can be called again to add fields: ClassMatch(7)("deck_no", 2) holds
    // class_match_id 7 and deck_no 2.
    return {"class_match_id", classMatchId};
}

// Filled by hand and not through FetchList, because the list also carries the time of its last
// update.
Routine UserDataManager::RequestClassMatchList(ServerApiCallback completedCallback) {
    return Send<ClassMatchListResponse>({"/classmatch/list"}, completedCallback, [this](auto& reply) {
        // A fresh object for each reply, so the rows of an earlier list don't stay in front of the
        // new ones.
        classMatchListData = std::make_shared<ClassMatchListData>();
        // Taken when the answer is handled, not when the request is sent; a slow answer doesn't
        // make the list look older.
        classMatchListData->_lastUpdateTime = Clock::Now();
        AddRows(classMatchListData->classMatchList, reply.data.classmatch_list);
    });
}
// There is one classMatchInfoData for all class matches, not one for each id, so it has to be
// fetched again when the player turns to another match.
Routine UserDataManager::RequestClassMatchInfo(int classMatchId, ServerApiCallback completedCallback) {
    return Fetch<ClassMatchInfoResponse>(
        classMatchInfoData, {"/classmatch/info", ClassMatch(classMatchId)}, completedCallback);
}
// Unlike info and ranking this goes through Changing. The deckId travels under the name deck_no.
Routine UserDataManager::RequestClassMatchMatching(int classMatchId, int deckId, ServerApiCallback completedCallback) {
    return Fetch<ClassMatchMatchingResponse>(classMatchMatchingData,
        Changing({"/classmatch/matching", ClassMatch(classMatchId)("deck_no", deckId)}), completedCallback);
}
Routine UserDataManager::RequestClassMatchRanking(int classMatchId, ServerApiCallback completedCallback) {
    return Fetch<ClassMatchRankingResponse>(
        classMatchRankingData, {"/classmatch/ranking", ClassMatch(classMatchId)}, completedCallback);
}
// The first member pointer says where the rows go, the second where they stand in the reply; the
// two must fit together.
Routine UserDataManager::RequestClassMatchHistoryList(ServerApiCallback completedCallback) {
    return FetchList(classMatchHistoryListData, &ClassMatchHistoryListData::classMatchHistoryList,
        &ClassMatchHistoryListResponse::classmatch_history_list, {"/classmatch/history"}, completedCallback);
}
Routine UserDataManager::RequestClassMatchCpuStart(int classMatchId, int deckId, ServerApiCallback completedCallback) {
    return StartCpuMatch(MATCH_TYPE::CLASS_MATCH,
        {"/classmatch/cpu/start", ClassMatch(classMatchId)("deck_no", deckId)}, completedCallback);
}
// The result has its own member, so the data of the start is still there when the end has been
// answered.
Routine UserDataManager::RequestClassMatchCpuEnd(int is_win, int win_reason, ServerApiCallback completedCallback) {
    return Fetch<ClassMatchMatchingCpuEndResponse>(classMatchMatchingCpuEndData,
        Changing({"/classmatch/cpu/end", Outcome(is_win, win_reason)}), completedCallback);
}

// ---- cup match

static ServerApiQuery CupMatch(int cupMatchId, int cupMatchDeliverId) {
    // A cup match is named by two ids, and both are ints: a swap would compile and ask for another
    // match. Keep the order cup match, then deliver id.
    return ServerApiQuery("cup_match_id", cupMatchId)("cup_match_deliver_id", cupMatchDeliverId);
}

Routine UserDataManager::RequestCupMatchList(ServerApiCallback completedCallback) {
    return FetchList(cupMatchListData, &CupMatchListData::cupMatchList, &CupMatchListResponse::cupmatch_list,
        {"/cupmatch/list"}, completedCallback);
}
Routine UserDataManager::RequestCupMatchInfo(
    int cupMatchId, int cupMatchDeliverId, ServerApiCallback completedCallback) {
    return Fetch<CupMatchInfoResponse>(
        cupMatchInfoData, {"/cupmatch/info", CupMatch(cupMatchId, cupMatchDeliverId)}, completedCallback);
}
// Three ints in a row again: the cup match, its deliver id, and last the deck.
Routine UserDataManager::RequestCupMatchMatching(
    int cupMatchId, int deliverId, int deckId, ServerApiCallback completedCallback) {
    return Fetch<CupMatchMatchingResponse>(cupMatchMatchingData,
        Changing({"/cupmatch/matching", CupMatch(cupMatchId, deliverId)("deck_no", deckId)}), completedCallback);
}
// The ranking is asked for by cup_match_id alone, so it doesn't use CupMatch, which would add the
// deliver id.
Routine UserDataManager::RequestCupMatchRanking(int cupMatchId, ServerApiCallback completedCallback) {
    return Fetch<CupMatchRankingResponse>(
        cupMatchRankingData, {"/cupmatch/ranking", {"cup_match_id", cupMatchId}}, completedCallback);
}
Routine UserDataManager::RequestCupMatchHistoryList(ServerApiCallback completedCallback) {
    return FetchList(cupMatchHistoryListData, &CupMatchHistoryListData::cupMatchHistoryList,
        &CupMatchHistoryListResponse::cupmatch_history_list, {"/cupmatch/history"}, completedCallback);
}
Routine UserDataManager::RequestCupMatchCpuStart(
    int cupMatchId, int cupMatchDeliverId, int deckId, ServerApiCallback completedCallback) {
    return StartCpuMatch(MATCH_TYPE::CUP_MATCH,
        {"/cupmatch/cpu/start", CupMatch(cupMatchId, cupMatchDeliverId)("deck_no", deckId)}, completedCallback);
}
Routine UserDataManager::RequestCupMatchCpuEnd(int is_win, int win_reason, ServerApiCallback completedCallback) {
    return Fetch<CupMatchMatchingCpuEndResponse>(
        cupMatchMatchingCpuEndData, Changing({"/cupmatch/cpu/end", Outcome(is_win, win_reason)}), completedCallback);
}

// ---- reward match

static ServerApiQuery RewardMatch(int rewardMatchId) {
    return {"reward_match_id", rewardMatchId};
}

// Here the reply is kept as a whole, so no member pointers are needed as they are for the cup
// match list.
Routine UserDataManager::RequestRewardMatchList(ServerApiCallback completedCallback) {
    return Fetch<RewardMatchListResponse>(rewardMatchListData, {"/rewardmatch/list"}, completedCallback);
}
Routine UserDataManager::RequestRewardMatchInfo(int rewardMatchId, ServerApiCallback completedCallback) {
    return Fetch<RewardMatchInfoResponse>(
        rewardMatchInfoData, {"/rewardmatch/info", RewardMatch(rewardMatchId)}, completedCallback);
}
Routine UserDataManager::RequestRewardMatchMatching(
    int rewardMatchId, int deckId, ServerApiCallback completedCallback) {
    return Fetch<RewardMatchMatchingResponse>(rewardMatchMatchingData,
        Changing({"/rewardmatch/matching", RewardMatch(rewardMatchId)("deck_no", deckId)}), completedCallback);
}
// Only matchType tells this start from the others once the reply is stored.
Routine UserDataManager::RequestRewardMatchCpuStart(
    int rewardMatchId, int deckId, ServerApiCallback completedCallback) {
    return StartCpuMatch(MATCH_TYPE::REWARD_MATCH,
        {"/rewardmatch/cpu/start", RewardMatch(rewardMatchId)("deck_no", deckId)}, completedCallback);
}
Routine UserDataManager::RequestRewardMatchCpuEnd(int is_win, int win_reason, ServerApiCallback completedCallback) {
    return Fetch<RewardMatchMatchingCpuEndResponse>(rewardMatchMatchingCpuEndData,
        Changing({"/rewardmatch/cpu/end", Outcome(is_win, win_reason)}), completedCallback);
}

} // namespace Game
