/*
 * Turns the home reply into HomeInfoData and notes when it came.
 */
#include "server/records/home/HomeInfoData.h"
#include "engine/data/TakeFields.h"

namespace Game {

HomeInfoData::HomeInfoData(const HomeInfoResponse& reply) : _lastUpdateTime(Clock::Now()) {
    TakeFields(reply, *this);
}

} // namespace Game
