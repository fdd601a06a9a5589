#include "server/records/home/HomeInfoData.h"
#include "engine/data/TakeFields.h"

namespace Game {

HomeInfoData::HomeInfoData(const HomeInfoResponse& reply) {
    TakeFields(reply, *this);
}

} // namespace Game
