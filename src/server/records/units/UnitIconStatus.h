#pragma once
#include "engine/core/Shared.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/player/UserCharacterCardData.h"

namespace Game {

// The values of a unit that its icon shows, and by which lists of icons are sorted and filtered.
struct UnitIconStatus {
    enum class StatusType : int {
        NONE,
        LV_NOW,
        LV_MAX,
        HP_MAX,
        ATK,
        COST,
        ATTRIBUTE,
        RARITY,
        GET_DATE,
        SPEC_ID,
        UNIQUE_ID,
        ICON_TYPE,
        ITEM_NUM
    };

    int64_t userCharacterId = 0; // 0 for a unit that nobody owns
    int masterCharacterId = 0, lvNow = 0, lvMax = 0, exp = 0, hpMax = 0, atk = 0, cost = 0, evolution = 0;
    std::array<int, 4> skillLv{};
    ATTRIBUTE attribute{};
    RARITY rarity{};
    Clock::Time getDate;
    int selectedIndex = -1; // its place among the chosen icons, from 0
    int friendlyLv = 0, friendlyExp = 0, friendlyExpNext = 0;

    void SetStatus(const UserCharacterCardData& userChara);
    const MasterCharacterCardData* GetMasterCharacterData() const;
    Shared<UserCharacterCardData> GetUserCharacterData() const; // null when it is not the player's
};

} // namespace Game
