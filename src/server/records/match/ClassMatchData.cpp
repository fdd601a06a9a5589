/*
 * Builds the class match records from their replies and searches the lists made of them. Fields
 * are matched by name, so a renamed one must change on both sides. Remaining time is worked out on
 * request from the moment the list was updated.
 */
#include "server/records/match/ClassMatchData.h"
#include "engine/data/FirstWhere.h"
#include "engine/data/TakeFields.h"
#include "server/player/SecondsSince.h"

namespace Game {

ClassMatchData::ClassMatchData(const ClassMatchDataResponse& reply) {
    TakeFields(reply, *this);
}

ClassMatchInfoData::ClassMatchInfoData(const ClassMatchInfoResponse& reply) {
    TakeFields(reply, *this);
}

ClassMatchRankingData::ClassMatchRankingData(const ClassMatchRankingResponse& reply) {
    TakeFields(reply, *this);
}

ClassMatchHistoryData::ClassMatchHistoryData(const ClassMatchHistoryDataResponse& reply) {
    TakeFields(reply, *this);
}

ClassMatchMatchingCpuEndData::ClassMatchMatchingCpuEndData(const ClassMatchMatchingCpuEndResponse& reply) {
    TakeFields(reply, *this);
}

Shared<ClassMatchData> ClassMatchListData::GetClassMatchData(int classMatchId) const {
    return FirstWhere(classMatchList, [&](const ClassMatchData& match) { return match.classMatchId == classMatchId; });
}

// Both ids have to agree; a row of the same match in another class is passed over.
Shared<ClassMatchHistoryData> ClassMatchHistoryListData::GetClassMatchHistoryData(int classMatchId, int classId) const {
    return FirstWhere(classMatchHistoryList, [&](const ClassMatchHistoryData& history) {
        return history.classMatchId == classMatchId && history.classId == classId;
    });
}

// The match must belong to this list, whose update time is the starting point: 600 seconds sent
// and 45 passed give 555. The result is not held at 0, so it turns negative once the term is over.
int64_t ClassMatchListData::GetRemainingSeconds(const ClassMatchData& match) const {
    return match.termDatetimeRemain - SecondsSince(_lastUpdateTime);
}

} // namespace Game
