#pragma once
#include "server/masters/MasterCharacterCardData.h"
#include "server/player/UserCharacterCardData.h"

#include <algorithm>

namespace Game {

// A unit that has just been drawn.
struct GachaUnit {
    Shared<UserCharacterCardData> unit;
    bool isNew = false; // the player had never met its kind

    RARITY Rarity() const {
        const auto* master = unit->GetMasterCharacterData();
        return master ? master->rarity : RARITY::N;
    }
    static const GachaUnit& BestOf(const std::vector<GachaUnit>& drawn) { // of the highest rarity, and new if possible
        return *std::ranges::max_element(
            drawn, {}, [](const GachaUnit& each) { return std::pair(each.Rarity(), each.isNew); });
    }
};

} // namespace Game
