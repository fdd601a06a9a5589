/*
 * Finds the mark for a colour or a rarity. A value without a case gives nullptr, which leaves the
 * icon that asks for it without a picture.
 */
#include "units/icon/UnitIconSupport.h"

namespace Game {
CLASS(UnitIconSupport)

Shared<Sprite> UnitIconSupport::GetAttributeIconSprite(ATTRIBUTE attr) const {
    switch (attr) {
    case ATTRIBUTE::RED: return _attributeRed;
    case ATTRIBUTE::BLUE: return _attributeBlue;
    case ATTRIBUTE::YELLOW: return _attributeYellow;
    case ATTRIBUTE::GREEN: return _attributeGreen;
    case ATTRIBUTE::PURPLE: return _attributePurple;
    default: return nullptr;
    }
}

Shared<Sprite> UnitIconSupport::GetRarityIconSprite(RARITY rarity, int evol) const {
    // All evolutions from 1 up share one mark. It matters only from SR on, as N and R have no
    // evolved one.
    const bool isEvolved = evol >= 1;
    switch (rarity) {
    case RARITY::N: return _rarityN;
    case RARITY::R: return _rarityR;
    case RARITY::SR: return isEvolved ? _raritySR_p : _raritySR;
    case RARITY::SSR: return isEvolved ? _raritySSR_p : _raritySSR;
    case RARITY::UR: return isEvolved ? _rarityUR_p : _rarityUR;
    default: return nullptr;
    }
}

} // namespace Game
