#pragma once
#include "server/records/shop/GachaListData.h"

namespace Game {

// What the player pays for one draw of an offer, or for ten.
struct GachaCost {
    enum class Type : int { NONE, STONE, GOLD, ITEM }; // as the server counts them

    Type type = Type::NONE; // nothing can be drawn without a price
    int num = 0;
    int itemId = 0; // of items alone

    GachaCost(const GachaData& offer, int shots);

    int Owned() const;
    bool IsEnough() const { return Owned() >= num; }
    std::string Name() const;
    std::string Amount() const;
};

} // namespace Game
