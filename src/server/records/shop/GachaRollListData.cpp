/*
 * Fills the lists of the last draw from the server's reply.
 */
#include "server/records/shop/GachaRollListData.h"
#include "engine/data/TakeFields.h"

namespace Game {

GachaRollListData::GachaRollListData(const GachaRollResponse& reply) {
    TakeFields(reply, *this);
}

} // namespace Game
