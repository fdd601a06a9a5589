/*
 * Makes a supporter, with the lent unit, from an entry of the server's list.
 */
#include "server/records/units/SupporterData.h"
#include "engine/data/TakeFields.h"

namespace Game {

SupporterData::SupporterData(const FriendListDataResponse& reply)
    : userLv(reply.user_level), masterCharacterId(reply.character_card_id), skillLv(SkillLevelsOf(reply)) {
    TakeFields(reply, *this);
    // Comes last, as the unit is made from this record's filled fields.
    supporterCharacterData = std::make_shared<UserCharacterCardData>(*this);
}

} // namespace Game
