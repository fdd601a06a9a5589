#pragma once
#include "engine/draw/Image.h"
#include "server/masters/MasterCharacterCardData.h"

namespace Game {

// The marks of colours and rarities, beside whatever shows them for a unit.
class UnitIconSupport : public Component {
public:
    FIELDS(Component, _attributeRed, _attributeBlue, _attributeYellow, _attributeGreen, _attributePurple, _rarityN,
        _rarityR, _raritySR, _raritySSR, _rarityUR, _raritySR_p, _raritySSR_p, _rarityUR_p)

    Shared<Sprite> GetAttributeIconSprite(ATTRIBUTE attr) const; // none for a colour without a mark
    Shared<Sprite> GetRarityIconSprite(RARITY rarity, int evol) const;

private:
    Shared<Sprite> _attributeRed, _attributeBlue, _attributeYellow, _attributeGreen, _attributePurple;
    Shared<Sprite> _rarityN, _rarityR, _raritySR, _raritySSR, _rarityUR;
    Shared<Sprite> _raritySR_p, _raritySSR_p, _rarityUR_p; // of evolved units
};

} // namespace Game
