#include "server/records/match/CupMatchData.h"
#include "engine/data/FirstWhere.h"
#include "engine/data/TakeFields.h"

namespace Game {

CupMatchData::CupMatchData(const CupMatchDataResponse& reply) {
    TakeFields(reply, *this);
}

CupMatchInfoData::CupMatchInfoData(const CupMatchInfoResponse& reply) {
    TakeFields(reply, *this);
}

CupMatchRankingData::CupMatchRankingData(const CupMatchRankingResponse& reply) {
    TakeFields(reply, *this);
}

CupMatchHistoryData::CupMatchHistoryData(const CupMatchHistoryDataResponse& reply) {
    TakeFields(reply, *this);
}

CupMatchMatchingCpuEndData::CupMatchMatchingCpuEndData(const CupMatchMatchingCpuEndResponse& reply) {
    TakeFields(reply, *this);
}

Shared<CupMatchData> CupMatchListData::GetCupMatchData(int cupMatchId, int cupMatchDeliverId) const {
    return FirstWhere(cupMatchList, [&](const CupMatchData& match) {
        return match.cupMatchId == cupMatchId && match.cupMatchDeliverId == cupMatchDeliverId;
    });
}

Shared<CupMatchHistoryData> CupMatchHistoryListData::GetCupMatchHistoryData(int cupMatchId) const {
    return FirstWhere(
        cupMatchHistoryList, [&](const CupMatchHistoryData& history) { return history.cupMatchId == cupMatchId; });
}

} // namespace Game
