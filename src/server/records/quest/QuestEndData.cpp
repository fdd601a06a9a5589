/*
 * Fills the record of a finished quest from its reply.
 */
#include "server/records/quest/QuestEndData.h"
#include "engine/data/TakeFields.h"

namespace Game {

QuestEndData::QuestEndData(const QuestEndResponse& reply) {
    TakeFields(reply, *this);
}

} // namespace Game
