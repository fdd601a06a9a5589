/*
 * Builds the two matching records from their replies by matching field names.
 */
#include "server/records/match/BaseMatchingData.h"
#include "engine/data/TakeFields.h"

namespace Game {

BaseMatchingData::BaseMatchingData(const MatchingResponse& reply) {
    TakeFields(reply, *this);
}

// The reply does not tell the kind of match, so matchType stays CLASS_MATCH until it is set
// separately.
MatchingCpuStartData::MatchingCpuStartData(const MatchingCpuStartResponse& reply) {
    TakeFields(reply, *this);
}

} // namespace Game
