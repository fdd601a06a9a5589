/*
 * Builds the game's presents, the result of taking them and their history from the replies,
 * matching fields by name.
 */
#include "server/records/home/PresentListData.h"
#include "engine/data/TakeFields.h"

namespace Game {

PresentData::PresentData(const PresentDataResponse& reply) {
    TakeFields(reply, *this);
}

PresentGetData::PresentGetData(const PresentGetResponse& reply) {
    TakeFields(reply, *this);
}

PresentHistoryData::PresentHistoryData(const PresentHistoryResponse& reply) {
    TakeFields(reply, *this);
}

} // namespace Game
