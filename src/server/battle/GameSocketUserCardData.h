#pragma once
#include "server/battle/GameSocketPackets.h"
#include "server/records/units/UnitStatus.h"

#include <array>

namespace Game {
struct MasterCharacterCardData;
struct UserCharacterCardData;

// A unit of a battle deck. In a list of five, none is an empty slot.
struct GameSocket::UserCardData {
    int unitMasterId = 0, unitLv = 0;
    std::array<int, 4> skillLv{1, 1, 1, 1};
    int hp = 0, atk = 0;
    int friendlyLv = 0;

    UserCardData(int master_id, int level);
    explicit UserCardData(const UserCharacterCardData& owned);
    explicit UserCardData(const EnemyCardList& card);

    UnitStatus GetStatus() const;
    const MasterCharacterCardData* GetMasterCharacterData() const; // null for a unit that the tables lack
};
using UnitList = std::vector<Shared<GameSocket::UserCardData>>;

} // namespace Game
