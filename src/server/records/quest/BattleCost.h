#pragma once
#include <string>

namespace Game {
struct QuestSectionData;

// What a battle costs: AP, or so many of an item. Gold and stones count as items.
struct BattleCost {
    int itemId = 0; // 0: AP
    int num = 0;

    static BattleCost Of(const QuestSectionData& section);
    bool IsHeld() const;      // the player can pay now
    std::string Text() const; // for the button that begins the battle
};

} // namespace Game
