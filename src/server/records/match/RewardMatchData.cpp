/*
 * Turns the server's replies on reward matches into records, finds a match by its id and works out
 * how long it still runs. The list notes when it was built, since the remaining seconds count from
 * then.
 */
#include "server/records/match/RewardMatchData.h"
#include "engine/data/FirstWhere.h"
#include "engine/data/TakeFields.h"
#include "server/player/SecondsSince.h"

namespace Game {

RewardMatchData::RewardMatchData(const RewardMatchDataResponse& reply) {
    TakeFields(reply, *this);
}

RewardMatchInfoData::RewardMatchInfoData(const RewardMatchInfoResponse& reply) {
    TakeFields(reply, *this);
}

RewardMatchMatchingCpuEndData::RewardMatchMatchingCpuEndData(const RewardMatchMatchingCpuEndResponse& reply) {
    TakeFields(reply, *this);
}

RewardMatchListData::RewardMatchListData(const RewardMatchListResponse& reply) : _lastUpdateTime(Clock::Now()) {
    // Keeps the order of the reply and goes by the vector itself; rewardmatch_count is not read.
    for (auto& match : reply.rewardmatch_list) rewardMatchList.push_back(std::make_shared<RewardMatchData>(match));
}

Shared<RewardMatchData> RewardMatchListData::GetRewardMatchData(int rewardMatchId) const {
    return FirstWhere(
        rewardMatchList, [&](const RewardMatchData& match) { return match.rewardMatchId == rewardMatchId; });
}

int64_t RewardMatchListData::GetRemainingSeconds(const RewardMatchData& match) const {
    // With 3600 seconds sent and 600 gone by, 3000 are left; past the end the result turns
    // negative.
    return match.termDatetimeRemain - SecondsSince(_lastUpdateTime);
}

} // namespace Game
